using System.Collections;
using System.Numerics;
using Qingshi.Tables;

namespace Qingshi.Client.UI;

partial class CanvasView
{
    const float FightRollTime = .5f;
    const int FightPowerLevel = 2127;

    /// <summary>Lifts the notices over the names of those who talk.</summary>
    const float OverTalk = 80;

    /// <summary>Between a button and the notice below it, and the most that a button is high.</summary>
    const float UnderButton = 12, HighestButton = 160;

    PopTextMgr _notices = null!;
    Vector2 _noticePlace;
    float _noticePitch;
    Routine? _fightPowerCoroutine;
    int _before, _after;

    /// <summary>
    /// Some shortages have a screen that remedies them; the player's side opens it when the notice with that number shows.
    /// </summary>
    public event Action<int>? Noticed;

    /// <summary>People talk at the lower edge: notices keep clear of their names.</summary>
    public bool IsTalking
    {
        get;
        set
        {
            field = value;
            PlaceNotices();
        }
    }

    /// <summary>The text of a code, or the code itself when it has none.</summary>
    public void AddNotice(ErrorConst code)
    {
        AddNotice(JsonMgr.GetSingleton().GetGlobalStringByID((int)code)?.desc ?? $"{code}", 0);
        Noticed?.Invoke((int)code);
    }

    /// <param name="text">What it says.</param>
    /// <param name="colour">Above 0: red, as the server's refusals are.</param>
    public void AddNotice(string text, int colour)
    {
        PlaceNotices();
        _notices.AddInfo(text, 0, colour);
    }

    /// <summary>
    /// A new notice lifts the older ones. Where they would lie over a button that the player has just clicked, and may click again, they
    /// stand below it instead, and the new one pushes the older ones down.
    /// </summary>
    void PlaceNotices()
    {
        var place = _noticePlace + new Vector2(0, IsTalking ? OverTalk : 0);
        (notice_pop.Box.Position, _notices.Pitch) = (place, _noticePitch);
        if (Input.LastClicked is not { Live: true } clicked) return;
        var (button, notices) = (HitTester.AreaOf(clicked), HitTester.AreaOf(notice_pop));
        notices.Top -= 2 * _noticePitch;
        if (button.Height > HighestButton || !notices.IntersectsWith(button)) return;
        place.Y = -(button.Bottom + UnderButton + notice_pop.Box.Height / 2);
        (notice_pop.Box.Position, _notices.Pitch) = (place, -_noticePitch);
    }

    /// <summary>The text of this number with its places filled; a text that is missing or doesn't fit is logged and not shown.</summary>
    public void AddNotice(int id, params string[] values)
    {
        try { AddNotice(string.Format(JsonMgr.GetSingleton().GetGlobalStringByID(id)!.desc, values), 0); }
        catch (Exception failure) when (failure is FormatException or NullReferenceException) { Log.Error($"错误的提示，提示码：{id}"); }
        Noticed?.Invoke(id);
    }

    /// <summary>Set while a change comes from others, who give to the legion every other minute.</summary>
    public bool PassesOverPower { get; set; }

    public void OnHeroFightPowerChange(int old, int now)
    {
        if (old == now || PassesOverPower) return;
        if (PlayerLevel() >= JsonMgr.GetSingleton().Number(FightPowerLevel)) ShowFightPowerChange(old, now);
    }

    /// <summary>Changes that follow each other quickly roll as one, from the first value.</summary>
    public void ShowFightPowerChange(int old, int now)
    {
        if (_before == 0) _before = old;
        _after = now;
        _fightPowerCoroutine?.Stop();
        if (_before == _after) ForgetFightPower();
        else _fightPowerCoroutine = Run(RollFightPower(_before, _after));
    }

    /// <summary>All of it was shown, or the player has gone: nobody else wants to know of his power.</summary>
    public void ForgetFightPower()
    {
        _fightPowerCoroutine?.Stop();
        FightPower_obj.Active = false;
        (_fightPowerCoroutine, _before, _after) = (null, 0, 0);
    }

    public static Func<int> PlayerLevel { get; set; } = () => int.MaxValue;

    IEnumerator RollFightPower(int from, int to)
    {
        // A victory raises its crest there. At home he sees what it was worth.
        while (SceneMgr.Instance.SceneName == Scene.Game || IsLoading) yield return null;
        up_rect.Active = UpChange_txt.Node.Active = to >= from;
        down_rect.Active = DownChange_txt.Node.Active = to < from;
        UpChange_txt.Text = DownChange_txt.Text = Util.Amount(Math.Abs(to - from));
        FightPower_txt.Text = Util.Amount(from);
        FightPower_obj.Active = true;
        double start = Clock.Now;
        for (double passed = 0; passed < FightRollTime; passed = Clock.Now - start)
        {
            FightPower_txt.Text = Util.Amount((int)(from + (to - from) * (passed / FightRollTime)));
            yield return null;
        }
        FightPower_txt.Text = Util.Amount(to);
        yield return ProcessCtrl.Instance.WatiForOneSecond;
        ForgetFightPower();
    }
}
