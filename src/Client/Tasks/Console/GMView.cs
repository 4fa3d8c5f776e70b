using JsonData;
using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.Campaign;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tasks;

public sealed class GMView : GMViewBase
{
    const int AllHeroes = 1024, NextDay = 1025, Replay = 1026;
    const int NextDayCommand = 1012;
    const string NotBuilt = "未实现";

    static JsonMgr Tables => JsonMgr.GetSingleton();

    public void Init()
    {
        new RowPool<GmButton>(GmButton).Show(Tables.GetGameManagerArray(), (button, row) => button.SetInfo(row.desc, () => Press(row)));
        Close_btn.Closes(UIID.GM);
        Send_btn.Clicked = () => GMhostorder(GMOrder_input.Text);
        GMOrder_input.Submitted = GMhostorder;
    }

    public void GMhostorder(string text)
    {
        var line = GMLine.Read(text, GMOrder_input.Text, ChapterToClear());
        if (line.Notice != null) Say(line.Notice);
        if (line.Local != null) GMorder(line.Local);
        if (line.Request == null) return;
        Log.Info(GMOrder_input.Text);
        Client.GetSiongleton().Send(MsgId.CCMD_GM_REQUEST, line.Request, (int)line.Command, Role.Instance.RoleId, openWait: false);
    }

    static int? ChapterToClear() =>
        Campaign.GetCopyData(Campaign.NowChapterID) is { isPalss: true } ? null : Campaign.NowChapterID;

    static BattleMgr Campaign => BattleMgr.Instance;

    void Press(GameManager row)
    {
        switch (row.ID)
        {
            case AllHeroes:
                foreach (var hero in Tables.GetHeroArray(includeAll: false)) GMhostorder($"getitem 2 {hero.ID + HeroRules.AsItem} 1");
                break;
            case NextDay: Client.GetSiongleton().Send(MsgId.CCMD_GM_REQUEST, NextDayCommand, openWait: false); break;
            case Replay: PlayRecord(); break;
            default: GMhostorder(row.command); break;
        }
    }

    void GMorder(GMOrder order)
    {
        string field = GMOrder_input.Text;
        switch (Enum.TryParse(order.Order, out GMCommand command) ? command : (GMCommand?)null)
        {
            case null: Say("命令格式不正确或未输入:" + order.Order); break;
            case GMCommand.equip or GMCommand.ggzjup or GMCommand.intensify or GMCommand.divination or GMCommand.wash:
                Log.Info(NotBuilt);
                break;
            case GMCommand.arenaup: Log.Info($"{order.Order}_{order.Num} {NotBuilt}"); break;
            case GMCommand.skillup when GMLine.Number(field) == null:
                if (field == "") Say("请输入武将ID");
                Say("武将ID格式不正确:" + field);
                return;
            case GMCommand.skillup: Log.Info($"{field} {order.Num} {NotBuilt}"); break;
            case GMCommand.teamupgrade: RaiseLevel(); break;
        }
        GMOrder_input.Text = "";
    }

    static void RaiseLevel()
    {
        int before = Role.Instance.Level;
        if (Tables.GetExpByID(before + 1) is not { } next) return;
        Role.Instance.Level = next.ID; // opens the popup
        ZEventSystem.Dispatch(EventConst.SHOWTEAMUPGRADE, before, next.ID);
    }

    /// <summary>Plays the record that a developer has laid beside the program.</summary>
    static void PlayRecord()
    {
        string file = Path.Combine(AppContext.BaseDirectory, "Resource", "record.json");
        if (!File.Exists(file)) Say("没有找到录像文件，确保record.json文件位于Resource目录下");
        else if (!Fights.Instance.Replay(File.ReadAllBytes(file), EFightType.Arena)) Say("录像文件格式有误");
    }

    static void Say(string notice) => CanvasView.Instance.AddNotice(Expand.Foreign(notice), 0);
}

public sealed class GmButton : GmButtonBase
{
    public void SetInfo(string label, Action pressed) => (label_txt.Text, Node.Get<Button>()!.Clicked) = (label, pressed);
}
