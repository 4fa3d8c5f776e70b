namespace Qingshi.Client.Core;

/// <summary>The numbers of the screens, as the table of screens has them.</summary>
public enum UIID
{
    None = 0, DSLogin = 1001, Login = 1002, Main = 1003, Match = 1004, Bag = 1005, Battle = 1006, Navicat = 1007, Hero = 1008,
    HeroDetail = 1009, HeroStarUp = 1010, Goto = 1011, CreateRole = 1012, ExpPool = 1013, SelectCountry = 1014, Stub = 1015,
    Award = 1016, SignIn = 1017, Mail = 1018, GM = 1019, Customs = 1020, Majesty = 1021, MainFunction = 1022, Chat = 1023,
    Sweep = 1024, Notice = 1025, BattleShade = 1026, GroupBattle = 1027, GroupCustoms = 1028, ActivityBattle = 1029,
    AelecttheDifficulty = 1030, Search = 1031, GetPower = 1032, Sevenstar = 1033, Precinct = 1034, BattleNew = 1035,
    Iieutenant = 1036, Selecdeputy = 1037, Booze = 1038, BoozeAward = 1039, Tower = 1040, Unpack = 1041, CopperPeacock = 1042,
    CopperPeacockOverview = 1043, Mine = 1044, Tip = 1101, Divination = 1102, DivinationTip = 1103, CompostDivination = 1104,
    EquipTip = 1105, Strengthen = 1106, AdvancedTipCtrl = 1107, Journey = 1108, JourneyReplace = 1109, JourneySuccess = 1110,
    JourneyEncourage = 1111, JourneyMatchInfo = 1112, JourneyMonsterStub = 1113, EquipRobbed = 1114, EquipToken = 1115,
    RobbedDetail = 1116, Guide = 1117, GetWorship = 1118, CorpsNotice = 1119, CorpsDeclaration = 1120, CorpsMail = 1121,
    CorpsDonate = 1122, CoprsDonateType = 1123, UseItem = 1124, EquipBagCtrl = 1125, CorpsRob = 1126, CorpsRobDetail = 1127,
    CorpsRobLogs = 1128, CoprsRobRecord = 1129, DiamondCompose = 1130, DiamondTip = 1131, StrengthenReadAndFeed = 1132,
    FightTell = 1133, WakeUp = 1134, Shop = 1201, WestShop = 1202, Recruiting = 1203, ShopItem = 1204, RecruitingAward = 1205,
    RecruitingProbability = 1206, TreasurePot = 1208, AnswerQuestion = 1209, TeamUpgrade = 1210, HeroUpgrade = 1211,
    PurchaseEnergy = 1212, SaleItem = 1213, Rank = 1214, ShowHero = 1215, Recharge = 1216, VIP = 1217, ExchangeCode = 1218,
    RecruitEffect = 1219, BuyHero = 1220, Task = 1221, CheckPlayerInfo = 1222, Friend = 1223, VersionNotice = 1224,
    Klotski = 1225, KlotskiGame = 1226, WarRank = 1227, CustomerService = 1228, OnLineGift = 1229, EightLottery = 1230,
    PeakArena = 1231, Stronger = 1232, PeakArenaRank = 1233, Mall = 1234, LimitHero = 1236, Corps = 1300, CorpsJoin = 1301,
    FlagSelect = 1302, CorpsMain = 1303, PlayerInfo = 1304, PlayerInfoDetail = 1305, Tips = 1306, Arena = 1307, Worship = 1308,
    Dialog = 1309, CorpsBattleMain = 1310, CorpsBattleState = 1311, CorpsBattleInfo = 1312, CorpsBattleLineInfo = 1313,
    War = 1314, WarCity = 1315, WarAward = 1316, WarFight = 1317, StubOverview = 1318, ArenaRule = 1319, ArenaChange = 1320,
    Record = 1321, WarSuccess = 1322, WarFailed = 1323, WarFightResult = 1324, Movie = 1325, WarFightCombol = 1326,
    Activity = 1327,
}
