using Google.Protobuf;
using Qingshi.Client.Legions;
using Qingshi.Client.Players;
using Qingshi.Client.Social;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Samples;

public static class SocialSamples
{
    const int Cap = 31135;

    static readonly string[] s_names = ["臥龍先生", "江東小霸王", "許都曹阿瞞", "西涼錦馬超", "河北顏文醜", "洛水之畔", "一騎當千的無名小卒甲乙丙", "虎癡"];

    static ChatSystemMgr Chat => ChatSystemMgr.Instance;
    static UIFace Face => UIFace.GetSingleton();

    [Sample("chat", UIID.Chat)]
    public static void WorldChannel()
    {
        Begin();
        var gear = new Msg.EquipMsg { EquipID = Cap };
        Chat.isAddChat(ChatType.World,
            Card(1).With(Line(1, "今晚八點攻許昌，帶足軍糧，莫遲到<quad name=25522 />誰要是又在半路上停下來喝酒，回頭就罰他去守三天城門，一個人守。")),
            Card(2).With(Shared(2, ShareKind.Hero, new PlayerShareData { ShareHeroData = new() { Id = 11310 } })),
            Card(3).With(Shared(3, ShareKind.Gear, gear)),
            Role.Instance.RoleChatData.With(Own("算我一個<quad name=25511 />")),
            Card(0).With(Line(0, "第三隊缺一盾，來者速入。")));
        Face.Open(UIID.Chat);
    }

    [Sample("chat-private", UIID.Chat)]
    public static void Private()
    {
        Begin();
        Chat.SetFriendChat(Card(0), Line(0, "將軍可有空？想借你的陣容一看。"), Lost("儘管看，看完切磋一場。"), Line(0, "一言為定<quad name=25512 />"));
        ChatSystemCtrl.Open(Card(0).UserId);
        CanvasView.CanvasRoot.GetBelow<ChatSystemView>()!.ColerExpression(true);
    }

    [Sample("chat-legion", UIID.Chat)]
    public static void Legion()
    {
        Begin();
        LegionSamples.Enter();
        ChatSystemCtrl.Open(ChatType.Army);
    }

    [Sample("trumpet")]
    public static void Trumpet()
    {
        Begin();
        TrumpetView.Instance.OpenSpeak(true);
    }

    [Sample("marquee", UIID.Notice)]
    public static void Notice()
    {
        Chat.Clear();
        TownSamples.MainCity();
        Announce();
    }

    [Sample("marquee-formation", UIID.Notice)]
    public static void NoticeOverFormation()
    {
        Chat.Clear();
        FormationSamples.Formation();
        Announce();
    }

    static void Announce()
    {
        TrumpetView.Instance.SetTrumpetActive(true);
        TrumpetView.Instance.SetText(Card(1).With(Line(1, "江東招賢納士，日日有酒<quad name=25523 />")));
        Chat.OpenNotice(0, "<color=#ffe08a>臥龍先生</color>力壓群雄，登上競技場第一！");
    }

    [Sample("player-actions", UIID.CheckPlayerInfo)]
    public static void Actions()
    {
        Begin();
        LegionSamples.Enter();
        uint fellow = CorpsMgr.Instance.CorpsMembers.Keys.First(id => id != Role.Instance.RoleId);
        CheckPlayerInfoCtrl.Open(fellow, CheckPlayerInfoType.Corps);
    }

    [Sample("player-card", UIID.PlayerInfoDetail)]
    public static void Detail()
    {
        Begin();
        (int Hero, int Place)[] seats = [(11310, 13), (11340, 52), (11370, 54), (11320, 22), (11330, 34)];
        PlayerInfoDetailCtrl.Open(new()
        {
            Nickname = s_names[0], Lv = 78, Camp = 2, FaceId = 10301, FrameId = 20604,
            Power = 386_420, HeroNum = 23, GidName = "臥龍崗", Rank = 12,
            Pvpdefend = { seats.Select(seat => new Msg.StubNode { Heroid = seat.Hero, Pos = seat.Place }) },
            Heros = { seats.Select(seat =>
                new Msg.ArenaHero { HeroObj = { new Msg.HeroMsg { Id = seat.Hero, Level = 76, Star = 4, Rare = 5 } } }) },
        });
    }

    [Sample("player-panel", UIID.PlayerInfo)]
    public static void Panel()
    {
        Begin();
        Face.Open(UIID.PlayerInfo);
    }

    [Sample("contacts-recent", UIID.Friend)]
    public static void Recent()
    {
        Begin();
        for (int i = 0; i < 4; i++) Chat.SetFriendDict(RoleState.Recently, Card(i), isAdd: true);
        FriendCtrl.Open(RoleState.Recently);
    }

    [Sample("contacts-blacklist", UIID.Friend)]
    public static void Blacklist()
    {
        Begin();
        Chat.Sync([], [Card(6), Card(7)]);
        FriendCtrl.Open(RoleState.Blacklist);
    }

    [Sample("search", UIID.Search)]
    public static void Search()
    {
        Begin();
        Face.Open(UIID.Search);
        ZEventSystem.Dispatch(EventConst.RECEPTION, Enumerable.Range(3, 4).Select(Card).ToList());
    }

    [Sample("mail", UIID.Mail)]
    public static void Mail()
    {
        PlayerSamples.SignIn();
        PostBoxMgr.Instance.TheFirstTime();
        Post(1, MailTyper.one, "伺服器例行整備", "驛丞", "明日寅時整備半個時辰，屆時請主公稍候。", isRead: true);
        Post(2, MailTyper.three, "今晚軍團議事", "臥龍先生", "戌時到中軍帳，商量明日攻城的次序。", isRead: false);
        Post(3, MailTyper.two, "競技場每日獎勵", "演武場", "主公昨日在競技場名列第 12，這是應得的一份。\n望再接再厲，更上一層。", isRead: false,
            (2000, 50_000), (2002, 120), (2005, 300), (70073, 2), (Cap, 1));
        Face.Open(UIID.Mail);
    }

    [Sample("mail-open", UIID.Mail)]
    public static void OpenMail()
    {
        Mail();
        CanvasView.CanvasRoot.GetBelow<PostBoxView>()!.OpenMail(PostBoxMgr.Instance.GetMailData(3)!);
    }

    [Sample("rankings", UIID.Rank)]
    public static void Rankings() => Rank(RankingType.RANK_FIVE_POWER, 1022);

    [Sample("rankings-war", UIID.WarRank)]
    public static void WarRankings() => Rank(RankingType.RANK_WAR, 0);

    static void Rank(RankingType type, int tab)
    {
        PlayerSamples.SignIn();
        var cards = Enumerable.Range(0, s_names.Length).Select(Card).Append(Role.Instance.RoleChatData);
        RankingsMgr.Instance.SetPlayerInfo(type, cards.Select((card, i) => new rank_item
        {
            RankId = i + 1, Uid = card.UserId, Name = card.Nickname, Lv = card.Level, Country = card.Camp, HeadId = card.FaceId,
            FrameId = card.FrameId, Power = 912_400 - 61_370 * i, Num = (type == RankingType.RANK_WAR ? 21_730 : 1) * (40 - 3 * i),
        }));
        RankingsMgr.Instance.OpenRank(type, tab);
    }

    static void Begin()
    {
        PlayerSamples.SignIn();
        UISamples.Backdrop();
        Chat.Clear();
        Chat.Sync(Enumerable.Range(0, 5).Select(Card), []);
        Chat.SetFriendChat(Card(1), Line(1, "在嗎？"), Line(1, "有事相商。"));
        Chat.roleState = RoleState.Friend;
    }

    static ChatData Card(int i) => new()
    {
        UserId = (uint)(100_100 + i), Nickname = s_names[i], Level = 88 - 5 * i, Camp = 1 + (i + 1) % 3, Corpname = "臥龍崗",
        FaceId = 10301 + i % 4, FrameId = 20600 + i, isOnLine = i % 4 != 3,
    };

    static ChatText Line(int author, string words) =>
        new() { RoleId = Card(author).UserId, Test = TimeMgr.GetUtcServerTime(), Content = words };

    static ChatText Own(string words) =>
        new() { RoleId = Role.Instance.RoleId, Test = TimeMgr.GetUtcServerTime(), Content = words, isRead = true };

    /// <summary>The game ended before the server had it.</summary>
    static ChatText Lost(string words)
    {
        var line = Own(words);
        line.Unsent = 1;
        return line;
    }

    static ChatText Shared(int author, ShareKind kind, IMessage thing)
    {
        var line = Line(author, "");
        (line.ShareType, line.ShareData) = ((int)kind, thing.ToByteArray());
        return line;
    }

    static void Post(int id, MailTyper tab, string title, string sender, string text, bool isRead, params (int Item, int Count)[] gifts)
    {
        PostBoxMgr.Instance.SetMailData(new(new()
        {
            MailId = id, Type = (int)tab, State = isRead ? 1 : 0, Time = TimeMgr.GetUtcServerTime(),
            Title = title, Sender = sender, Content = text,
            Items = { gifts.Select(gift => new award_item { Id = gift.Item, Number = gift.Count }) },
        }));
        PostBoxMgr.Instance.MailNotify();
    }
}
