// What the service tells every player.

#include "backend/calls/sign_in.h"
#include "service/functions.h"

CLOUD_FUNCTION(GetPost) {
  return {
      .postContent =
          {{"English",
            "Welcome to the Saltwind coast!<br><br>The harbour of Greywater is open again. Gather your crew, "
            "hold the breakwater, and see what the tide has washed ashore.<br><br>Fair winds!"},
           {"Chinese",
            "欢迎来到盐风海岸！<br><br>灰水港重新开放了。召集你的船员，守住防波堤，看看潮水带来了什么。<br><"
            "br>"
            "一路顺风！"}},
      .pub_talentBoxPer =
          {{"English",
            "Talent cores in a core box<br>Common 40%<br>Fine 30%<br>Rare 20%<br>Epic 8%<br>Legendary 2%"},
           {"Chinese", "核心宝箱中的天赋核心<br>普通 40%<br>精良 30%<br>稀有 20%<br>史诗 8%<br>传说 2%"}},
  };
}
