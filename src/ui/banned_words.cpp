// Words that players can't use in names and messages.
#include <algorithm>
#include <span>

#include "engine/base/text.h"
#include "ui/block_text_manager.h"

namespace game {

namespace {

/// Every beginning with every ending is a banned word. Both lists are separated by "、".
struct WordGroup {
  std::string_view beginnings, endings;
};

// In both ways of writing Chinese
constexpr WordGroup kAddresses{
    "",
    "http://、https://"
    "、www.、WWW.、.com、.COM、.cn、.net、.org、.cc、.tv、.vip、.top、.xyz、.info、.shop、.club、.site、."
    "app、.io、.me、.co、.live、.bet、bit.ly、t.me"};
constexpr WordGroup kLatin{
    "",
    "QQ、qq、VX、vx、wx、WX、WeChat、wechat、weixin、WeiXin、GM、gm、Gm、admin、Admin、ADMIN、SB、Sb、CNM、c"
    "nm、NMSL、nmsl、TMD、tmd、NMB、nmb、RNM、rnm、MLGB、mlgb、CAO NI、cao ni、SHA BI、sha "
    "bi、shabi、caonima、fuck、Fuck、FUCK、shit、Shit、SHIT、bitch、Bitch、BITCH、porn、Porn、PORN、nazi、Na"
    "zi、NAZI"};

constexpr WordGroup kSimplified[] = {
    // Trade with accounts and goods
    {"出售、收购、低价、代充、代练、代刷、代打、批发、回收、转让、高价收、便宜卖、免费送、出租、求购",
     "账号、金币、钻石、装备、材料、首充、礼包、激活码、兑换码、月卡、初始号、成品号、体力、元宝、皮肤、点"
     "券"},
    // Contacts
    {"加、加我、联系、私聊、扫码、添加、咨询",
     "微信、威信、薇信、徽信、扣扣、企鹅号、裙号、群号、抖音号、电话"},
    // Who pretends to be staff
    {"官方、客服、管理员、运营、策划、系统、游戏公司、开发商",
     "人员、中心、团队、专员、小助手、公告、通知、邮件、补偿、活动"},
    // Cheats
    {"外挂、修改器、脚本、破解版、内购破解、变态版、私服、无限钻石",
     "下载、免费、出售、购买、官网、教程、交流群、代理、推荐"},
    // Gambling
    {"网上、在线、手机、真人、澳门、线上、地下、现金、境外",
     "赌场、赌博、博彩、彩票、百家乐、老虎机、轮盘、牌九、押注、赌球、赌钱"},
    // Loans and easy money
    {"无抵押、低息、快速、当天、校园、小额、黑户", "贷款、借款、套现、放款、提额"},
    {"日赚、月入、轻松赚、躺赚、在家赚、兼职赚", "百元、千元、万元、过万、上千"},
    // Forged papers
    {"办理、代办、出售、伪造、定制、代开",
     "假证、证件、文凭、发票、驾照、身份证、学历、印章、护照、车牌、户口本、毕业证"},
    // Drugs
    {"、出售、购买、吸食、贩卖、制作",
     "海洛因、冰毒、大麻、摇头丸、K粉、鸦片、吗啡、可卡因、麻古、迷药、迷奸药、蒙汗药、致幻剂、笑气"},
    // Weapons
    {"出售、购买、自造、走私、改装、非法",
     "枪支、子弹、炸药、雷管、步枪、气枪、弩箭、管制刀具、手雷、军火、火药、匕首"},
    // Sex
    {"成人、色情、情色、黄色、三级、裸体、激情、偷拍、同城、大学生",
     "网站、视频、电影、图片、直播、小说、聊天、服务、漫画、交友、外围、约会"},
    {"",
     "一夜情、援交、卖淫、嫖娼、约炮、包养、裸聊、招嫖、上门服务、全套服务、性交、做爱、口交、肛交、自慰、手"
     "淫、乱伦、强奸、轮奸、群交、阴茎、阴道、阴户、龟头、精液、乳头、乳房、春药、情趣用品、性奴"},
    // Insults
    {"你妈、他妈、你爹、你娘、你全家、你祖宗、你大爷", "死了、去死、的逼、个逼、滚蛋、炸了、没了"},
    {"傻、蠢、烂、臭、骚、贱、死", "逼、比样、货色、婆娘、狗、猪头"},
    {"",
     "草泥马、操你、日你、去你的、滚蛋、王八蛋、混蛋、畜生、杂种、狗娘养、狗杂碎、白痴、脑残、弱智、智障、废"
     "物点心、神经病、变态狂、不要脸、吃屎、放屁、他妈的、妈了个、马勒戈壁、妈逼、尼玛、傻叉、煞笔、沙比、装"
     "逼、牛逼、二逼、逼崽子、小杂碎、人渣、败类、贱人、贱货、婊子、狗东西、龟孙子、瘪三、孬种、死全家、断子"
     "绝孙、不得好死、脑瘫、残废、乡巴佬"},
    // Swindles of the net
    {"",
     "加速器、翻墙、刷单、刷信誉、传销、洗钱、木马病毒、盗号、撞库、裸贷、高利贷、套路贷、杀猪盘、"
     "六合彩、时时彩、私彩、代孕、卖肾、枪手代考、改成绩、黑客接单、钓鱼网站、肉鸡、接码、养号、网络水军、刷"
     "粉、刷赞、僵尸粉"},
    kAddresses,
    kLatin,
    // Single letters, and signs that texts use for colours and lists
    {"",
     "屄、肏、婬、姦、屌、婊、娼、妓、嫖、淫、奸、尻、屎、尿、粪、屁、贱、卐、卍、<、>、|、=、\\、{、}、[、]"
     "、#、&、%"
     "、$、^、~、`、\"、@"},
};

constexpr WordGroup kTraditional[] = {
    // Trade with accounts and goods
    {"出售、收購、低價、代充、代練、代刷、代打、批發、回收、轉讓、高價收、便宜賣、免費送、出租、求購",
     "賬號、帳號、金幣、鑽石、裝備、禮包、激活碼、序號、兌換碼、月卡、初始號、成品號、"
     "元寶、皮膚、點券"},
    // Contacts
    {"加、加我、聯繫、聯絡、私聊、掃碼、添加、咨詢",
     "微信、威信、薇信、徽信、扣扣、企鵝號、裙號、群號、抖音號、LINE"},
    // Who pretends to be staff
    {"官方、客服、管理員、運營、策劃、系統、遊戲公司、開發商",
     "人員、中心、團隊、專員、小助手、公告、通知、郵件、補償"},
    // Cheats
    {"外掛、修改器、腳本、破解版、內購破解、變態版、私服、無限鑽石",
     "下載、免費、出售、購買、官網、教程、交流群、代理、推薦"},
    // Gambling
    {"網上、在線、手機、真人、澳門、線上、地下、現金、境外",
     "賭場、賭博、博彩、彩票、百家樂、老虎機、輪盤、牌九、押注、賭球、賭錢"},
    // Loans and easy money
    {"無抵押、低息、快速、當天、校園、小額、黑戶", "貸款、借款、套現、提額"},
    {"日賺、月入、輕鬆賺、躺賺、在家賺、兼職賺", "百元、千元、萬元、過萬、上千"},
    // Forged papers
    {"辦理、代辦、出售、偽造、定制、代開",
     "假證、證件、文憑、發票、駕照、身份證、身分證、學歷、印章、護照、車牌、戶口本、畢業證"},
    // Drugs
    {"、出售、購買、吸食、販賣、製作",
     "海洛因、冰毒、大麻、搖頭丸、K粉、鴉片、嗎啡、可卡因、麻古、迷藥、迷奸藥、蒙汗藥、致幻劑、笑氣"},
    // Weapons
    {"出售、購買、自造、走私、改裝、非法",
     "槍支、子彈、炸藥、雷管、步槍、氣槍、弩箭、管制刀具、手雷、軍火、火藥、匕首"},
    // Sex
    {"成人、色情、情色、黃色、三級、裸體、激情、偷拍、同城、大學生",
     "網站、視頻、影片、電影、圖片、直播、小說、聊天、服務、漫畫、交友、外圍、約會"},
    {"",
     "一夜情、援交、賣淫、嫖娼、約炮、包養、裸聊、招嫖、上門服務、全套服務、性交、做愛、口交、肛交、自慰、手"
     "淫、亂倫、強姦、輪姦、群交、陰莖、陰道、陰戶、龜頭、精液、乳頭、乳房、春藥、情趣用品、性奴"},
    // Insults
    {"你媽、他媽、你爹、你娘、你全家、你祖宗、你大爺", "死了、去死、的逼、個逼、滾蛋、炸了、沒了"},
    {"傻、蠢、爛、臭、騷、賤、死", "逼、比樣、貨色、婆娘、狗、豬頭"},
    {"",
     "草泥馬、操你、日你、去你的、滾蛋、王八蛋、混蛋、畜生、雜種、狗娘養、狗雜碎、白痴、腦殘、弱智、智障、廢"
     "物點心、神經病、變態狂、不要臉、吃屎、放屁、他媽的、媽了個、馬勒戈壁、媽逼、尼瑪、傻叉、煞筆、沙比、裝"
     "逼、牛逼、二逼、逼崽子、小雜碎、人渣、敗類、賤人、賤貨、婊子、狗東西、龜孫子、癟三、孬種、死全家、斷子"
     "絕孫、不得好死、腦癱、殘廢、鄉巴佬"},
    kAddresses,
    kLatin,
    // Single letters, and signs that texts use for colours and lists
    {"",
     "屄、肏、婬、姦、屌、婊、娼、妓、嫖、淫、奸、尻、屎、尿、糞、屁、賤、卐、卍、<、>、|、=、\\、{、}、[、]"
     "、#、&、%"
     "、$、^、~、`、\"、@"},
};

std::vector<std::string> parts(std::string_view list) {
  constexpr std::string_view kSeparator = "、";
  std::vector<std::string> found;
  for (std::size_t end; (end = list.find(kSeparator)) != std::string_view::npos;
       list.remove_prefix(end + kSeparator.size()))
    found.emplace_back(list.substr(0, end));
  found.emplace_back(list);
  return found;
}

std::vector<std::string> expanded(std::span<const WordGroup> groups) {
  std::vector<std::string> words;
  for (const WordGroup& group : groups) {
    for (const std::string& beginning : parts(group.beginnings)) {
      for (const std::string& ending : parts(group.endings)) words.push_back(beginning + ending);
    }
  }
  std::ranges::stable_sort(words, std::ranges::greater(), eng::utf16Length);
  return words;
}

}  // namespace

void BlockTextManager::SetBadWords_CN() {
  words = expanded(kSimplified);
}

void BlockTextManager::SetBadWords_CNTW() {
  words = expanded(kTraditional);
}

}  // namespace game
