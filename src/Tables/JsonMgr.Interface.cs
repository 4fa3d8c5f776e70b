using JsonData;

namespace Qingshi.Tables;

partial class JsonMgr
{
    readonly ClientCfg clientCfg = TableText.Parse<ClientCfg>(texts, "ClientCfg");
    public ClientCfg GetClientCfg() => clientCfg;

    readonly Table<UIConfig> ui = new(texts, "UI", r => r.ID);
    public UIConfig[] GetUIConfigArray() => ui.Rows;
    public UIConfig? GetUIConfigByID(int id) => ui[id];

    readonly Table<NavigateShow> navigateShow = new(texts, "NavigateShow", r => r.ID);
    public NavigateShow[] GetNavigateShowArray() => navigateShow.Rows;
    public NavigateShow? GetNavigateShowByID(int id) => navigateShow[id];

    readonly Table<OpenFunc> openFunc = new(texts, "OpenFunc", r => r.ID);
    public OpenFunc[] OpenFuncArray() => openFunc.Rows;
    public OpenFunc? GetOpenFunc(int id) => openFunc[id];

    /// <summary>The function that opens the screen first.</summary>
    public OpenFunc? GetFuncByUID(int uid) => (firstByScreen ??= openFunc.Rows
        .GroupBy(r => r.ui).ToDictionary(screen => screen.Key, screen => screen.MinBy(r => r.openlevel)!))
        .GetValueOrDefault(uid);

    Dictionary<int, OpenFunc>? firstByScreen;

    public List<OpenFunc> GetOpenLevelByHeroLevel(int level) => [.. openFunc.Rows.Where(r => r.openlevel == level)];

    readonly Table<Ction> ction = new(texts, "Ction", r => r.ID);
    public Ction[] GetMainCtionArray() => ction.Rows;
    public Ction? GetCtionID(int id) => ction[id];

    readonly Table<ClickToJump> clickToJump = new(texts, "ClickToJump", r => r.ID);
    public ClickToJump[] GetClickToJumpArray() => clickToJump.Rows;
    public ClickToJump? GetClickToJumpByID(int id) => clickToJump[id];

    readonly Table<GlobalValue> globalValue = new(texts, "GlobalValue", r => r.ID);
    public GlobalValue[] GetGlobalIntArray() => globalValue.Rows;
    public GlobalValue? GetGlobalIntByID(int id) => globalValue[id];

    readonly Table<GlobalValue> globalStr = new(texts, "GlobalStr", r => r.ID);
    public GlobalValue[] GetGlobalStringArray() => globalStr.Rows;
    public GlobalValue? GetGlobalStringByID(int id) => globalStr[id];

    readonly Table<GlobalValue> loadTip = new(texts, "LoadTip", r => r.ID);
    public string GetRandomLoadTip() => loadTip.Rows is { Length: > 0 } rows ? rows[Random.Next(rows.Length)].desc : "";

    readonly Table<Desc> desc = new(texts, "Desc", r => r.ID);
    public string GetDescByID(int id) => desc[id]?.desc ?? "";

    readonly Table<Tip> tipConfig = new(texts, "TipConfig", r => r.ID);
    public Tip[] GetTipArray() => tipConfig.Rows;
    public Tip? GetTipByID(int id) => tipConfig[id];

    readonly Table<Tips> tips = new(texts, "Tips", r => r.ID);
    public Tips[] GetTipsArray() => tips.Rows;
    public Tips? GetTipsByID(int id) => tips[id];

    readonly Table<Rule> rule = new(texts, "Rule", r => r.ID);
    public Rule? GetRuleById(int id) => rule[id];

    readonly Table<Res> res = new(texts, "Res", r => r.ID);
    public Res[] GetResArray() => res.Rows;
    public Res? GetResArrayByID(int id) => res[id];

    readonly Table<Res> sprite = new(texts, "Sprite", r => r.ID);
    public Res[] GetSpriteArray() => sprite.Rows;
    public Res? GetSpriteArrayByID(int id) => sprite[id];

    readonly Table<Res> sound = new(texts, "Sound", r => r.ID);
    public Res[] GetSoundArray() => sound.Rows;
    public Res? GetSoundArrayByID(int id) => sound[id];

    readonly Table<ServerDistrict> serverDistrict = new(texts, "ServerDistrict", r => r.ID);
    public ServerDistrict[] GetServerDistrictArray() => serverDistrict.Rows;
    public ServerDistrict? GetServerDistrictByID(int id) => serverDistrict[id];

    readonly Table<ServerRegionReward> serverRegion = new(texts, "ServerRegion", r => r.ID);
    public ServerRegionReward[] GetServerRegionArray() => serverRegion.Rows;
    public ServerRegionReward? GetServerRegionByID(int id) => serverRegion[id];

    readonly Table<Name> random = new(texts, "Random", r => r.ID);
    public Name[] GetNameArray() => random.Rows;
    public Name? GetNameByID(int id) => random[id];

    readonly Table<Expression> expression = new(texts, "Expression", r => r.ID);
    public Expression[] GetExpressionArray() => expression.Rows;
    public Expression? GetExpressionArrayID(int id) => expression[id];

    readonly Table<GameManager> gm = new(texts, "GM", r => r.ID);
    public GameManager[] GetGameManagerArray() => gm.Rows;
    public GameManager? GetGameManagerByID(int id) => gm[id];

    readonly Table<RoleCase> roleCase = new(texts, "RoleCase", r => r.ID);
    public RoleCase[] GetRoleCaseArray() => roleCase.Rows;
    public RoleCase? GetRoleCaseById(int id) => roleCase[id];

    readonly Table<Lead> lead = new(texts, "Lead", r => r.ID);
    public Lead? GetLeadDataById(int id) => lead[id];

    readonly Table<GuideConfig> guide = new(texts, "Guide", r => r.ID);
    public GuideConfig[] GetGuideCofingArray() => guide.Rows;
    public GuideConfig? GetGuideCofingByID(int id) => guide[id];

    readonly Table<GuideGroup> guideGroup = new(texts, "GuideGroup", r => r.ID);
    public GuideGroup[] GetGuideGroupArray() => guideGroup.Rows;
    public GuideGroup? GetGuideGroupByID(int id) => guideGroup[id];

    readonly Table<Dialog> dialog = new(texts, "Dialog", r => r.ID);
    public Dialog? GetDialogByID(int id) => dialog[id];

    readonly Table<Story> story = new(texts, "Story", r => r.ID);
    public Story? GetStoryByID(int id) => story[id];
}
