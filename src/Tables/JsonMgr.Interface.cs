/*
 * Gives typed access to the tables behind the interface: screens, functions and their opening
 * levels, texts, sprites, sounds, servers, guides and dialogues. Nearly all are Table fields
 * created with the JsonMgr from the shared texts, with methods that return the rows or one row by
 * key. The client configuration is a single object instead. Two kinds of method do more: text
 * getters put an empty string in place of a missing text, and GetFuncByUID answers from an index
 * by screen that it builds on its first call.
 */
using JsonData;

namespace Qingshi.Tables;

partial class JsonMgr
{
    /// <summary>
    /// Parsed as one object instead of a table of rows, so there is no key and no lookup. The
    /// parsing takes place while the JsonMgr is constructed.
    /// </summary>
    readonly ClientCfg _clientCfg = TableText.Parse<ClientCfg>(texts, "ClientCfg");
    public ClientCfg GetClientCfg() => _clientCfg;

    readonly Table<UIConfig> _ui = new(texts, "UI", r => r.ID);
    public UIConfig[] GetUIConfigArray() => _ui.Rows;
    public UIConfig? GetUIConfigByID(int id) => _ui[id];

    readonly Table<NavigateShow> _navigateShow = new(texts, "NavigateShow", r => r.ID);
    public NavigateShow[] GetNavigateShowArray() => _navigateShow.Rows;
    public NavigateShow? GetNavigateShowByID(int id) => _navigateShow[id];

    readonly Table<OpenFunc> _openFunc = new(texts, "OpenFunc", r => r.ID);
    public OpenFunc[] OpenFuncArray() => _openFunc.Rows;
    public OpenFunc? GetOpenFunc(int id) => _openFunc[id];

    /// <summary>The function that opens the screen first.</summary>
    public OpenFunc? GetFuncByUID(int uid) => (_firstByScreen ??= _openFunc.Rows
        .GroupBy(r => r.ui).ToDictionary(screen => screen.Key, screen => screen.MinBy(r => r.openlevel)!))
        .GetValueOrDefault(uid);

    /// <summary>
    /// Null until GetFuncByUID is first called, then kept for good, so later changes to the rows
    /// would not show in it. It maps a value of ui to the function with the lowest openlevel: of
    /// two functions on screen 7 that open at levels 12 and 5, the one for level 5 is kept. On a
    /// tie MinBy keeps the earlier row, and a screen without functions yields null.
    /// </summary>
    Dictionary<int, OpenFunc>? _firstByScreen;

    /// <summary>
    /// Matches the level exactly, giving what opens at that level and not all that is open by then:
    /// level 10 leaves out a function of level 9.
    /// </summary>
    public List<OpenFunc> GetOpenLevelByHeroLevel(int level) => [.. _openFunc.Rows.Where(r => r.openlevel == level)];

    readonly Table<Ction> _ction = new(texts, "Ction", r => r.ID);
    public Ction[] GetMainCtionArray() => _ction.Rows;
    public Ction? GetCtionID(int id) => _ction[id];

    readonly Table<ClickToJump> _clickToJump = new(texts, "ClickToJump", r => r.ID);
    public ClickToJump[] GetClickToJumpArray() => _clickToJump.Rows;
    public ClickToJump? GetClickToJumpByID(int id) => _clickToJump[id];

    readonly Table<GlobalValue> _globalValue = new(texts, "GlobalValue", r => r.ID);
    public GlobalValue[] GetGlobalIntArray() => _globalValue.Rows;
    public GlobalValue? GetGlobalIntByID(int id) => _globalValue[id];

    /// <summary>
    /// Shares the row type GlobalValue with GlobalValue and LoadTip, but its ids are its own, so
    /// the compiler will not notice an id used on the wrong one of these tables.
    /// </summary>
    readonly Table<GlobalValue> _globalStr = new(texts, "GlobalStr", r => r.ID);
    public GlobalValue[] GetGlobalStringArray() => _globalStr.Rows;
    public GlobalValue? GetGlobalStringByID(int id) => _globalStr[id];

    readonly Table<GlobalValue> _loadTip = new(texts, "LoadTip", r => r.ID);
    /// <summary>
    /// The length check comes first because an empty table has no index to draw; it then yields an
    /// empty text. Otherwise the index lies between 0 and the length less one.
    /// </summary>
    public string GetRandomLoadTip() => _loadTip.Rows is { Length: > 0 } rows ? rows[Random.Next(rows.Length)].desc : "";

    readonly Table<Desc> _desc = new(texts, "Desc", r => r.ID);
    /// <summary>
    /// An unknown id and a row without a text both give an empty string, so the caller can show the
    /// result directly but cannot tell a missing row by it.
    /// </summary>
    public string GetDescByID(int id) => _desc[id]?.desc ?? "";

    readonly Table<Tip> _tipConfig = new(texts, "TipConfig", r => r.ID);
    public Tip[] GetTipArray() => _tipConfig.Rows;
    public Tip? GetTipByID(int id) => _tipConfig[id];

    /// <summary>
    /// Separate from TipConfig above, with another row type; the two getters for one row differ by
    /// a single s.
    /// </summary>
    readonly Table<Tips> _tips = new(texts, "Tips", r => r.ID);
    public Tips[] GetTipsArray() => _tips.Rows;
    public Tips? GetTipsByID(int id) => _tips[id];

    readonly Table<Rule> _rule = new(texts, "Rule", r => r.ID);
    public Rule? GetRuleById(int id) => _rule[id];

    readonly Table<Res> _res = new(texts, "Res", r => r.ID);
    public Res[] GetResArray() => _res.Rows;
    public Res? GetResArrayByID(int id) => _res[id];

    /// <summary>
    /// Res, Sprite and Sound hold rows of the same type in three tables. An id is valid just for
    /// the table it was made for, and the getter picks the table.
    /// </summary>
    readonly Table<Res> _sprite = new(texts, "Sprite", r => r.ID);
    public Res[] GetSpriteArray() => _sprite.Rows;
    public Res? GetSpriteArrayByID(int id) => _sprite[id];

    readonly Table<Res> _sound = new(texts, "Sound", r => r.ID);
    public Res[] GetSoundArray() => _sound.Rows;
    public Res? GetSoundArrayByID(int id) => _sound[id];

    readonly Table<ServerDistrict> _serverDistrict = new(texts, "ServerDistrict", r => r.ID);
    public ServerDistrict[] GetServerDistrictArray() => _serverDistrict.Rows;
    public ServerDistrict? GetServerDistrictByID(int id) => _serverDistrict[id];

    readonly Table<ServerRegionReward> _serverRegion = new(texts, "ServerRegion", r => r.ID);
    public ServerRegionReward[] GetServerRegionArray() => _serverRegion.Rows;
    public ServerRegionReward? GetServerRegionByID(int id) => _serverRegion[id];

    /// <summary>
    /// Holds the rows of the table named Random, which are of type Name. It is no number generator;
    /// GetRandomLoadTip draws from the member Random.
    /// </summary>
    readonly Table<Name> _random = new(texts, "Random", r => r.ID);
    public Name[] GetNameArray() => _random.Rows;
    public Name? GetNameByID(int id) => _random[id];

    readonly Table<Expression> _expression = new(texts, "Expression", r => r.ID);
    public Expression[] GetExpressionArray() => _expression.Rows;
    public Expression? GetExpressionArrayID(int id) => _expression[id];

    readonly Table<GameManager> _gm = new(texts, "GM", r => r.ID);
    public GameManager[] GetGameManagerArray() => _gm.Rows;
    public GameManager? GetGameManagerByID(int id) => _gm[id];

    readonly Table<RoleCase> _roleCase = new(texts, "RoleCase", r => r.ID);
    public RoleCase[] GetRoleCaseArray() => _roleCase.Rows;
    public RoleCase? GetRoleCaseById(int id) => _roleCase[id];

    readonly Table<Lead> _lead = new(texts, "Lead", r => r.ID);
    public Lead? GetLeadDataById(int id) => _lead[id];

    readonly Table<GuideConfig> _guide = new(texts, "Guide", r => r.ID);
    public GuideConfig[] GetGuideCofingArray() => _guide.Rows;
    public GuideConfig? GetGuideCofingByID(int id) => _guide[id];

    readonly Table<GuideGroup> _guideGroup = new(texts, "GuideGroup", r => r.ID);
    public GuideGroup[] GetGuideGroupArray() => _guideGroup.Rows;
    public GuideGroup? GetGuideGroupByID(int id) => _guideGroup[id];

    readonly Table<Dialog> _dialog = new(texts, "Dialog", r => r.ID);
    public Dialog? GetDialogByID(int id) => _dialog[id];

    readonly Table<Story> _story = new(texts, "Story", r => r.ID);
    public Story? GetStoryByID(int id) => _story[id];
}
