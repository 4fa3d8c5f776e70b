using System.Collections;
using Qingshi.Client.Players;
using Qingshi.Client.Tutorial;

namespace Qingshi.Client.Login;

/// <summary>The map of the three kingdoms, and the reveal of the one that the player now belongs to.</summary>
public sealed class SelectStateView : SelectStateViewBase
{
    /// <summary>How the kingdom was asked for.</summary>
    public const int Picked = 0, Random = 2;

    const int QuickSteps = 19;

    /// <param name="Steps">So many steps of the highlight end on it.</param>
    sealed record Realm(States Id, Toggle Toggle, Node Banner, int Steps);

    Realm[] _realms = [];

    /// <summary>What the player picked, and later what the server gave; none before.</summary>
    public States State { get; set; }

    public int Type { get; set; }

    public void Init()
    {
        _realms = [new(States.魏, Wei_tog, wei_b_rect, 24), new(States.蜀, Shu_tog, shu_b_rect, 25), new(States.吳, Wu_tog, wu_b_rect, 23)];
        foreach (var picture in new[] { wei_a_img, wei_b_img, shu_a_img, shu_b_img, wu_a_img, wu_b_img }) picture.HitOpacity = .1f;
        foreach (var realm in _realms)
            EventListener.Get(realm.Toggle).OnClick = _ => (State, realm.Toggle.On, Start_btn.Hindrance) = (realm.Id, true, null);
        Start_btn.Hindrance = "先在地圖上選一國。";
    }

    /// <summary>A cut-scene has ended; whoever has a kingdom goes on to his city.</summary>
    public void OpenGame()
    {
        if (Role.Instance.Camp != 0) SceneMgr.Instance.LoadScene(Scene.Main);
    }

    /// <summary>The kingdom is given: from here on no click changes what is shown.</summary>
    public void Hint()
    {
        decided_obj.Active = true;
        string name = $"{(State is States.魏 or States.蜀 ? State : States.吳)}國";
        hint_txt.Text = $"系統提示：恭喜主公選擇了{Expand.AddColorLabel(name, "00FF01FF")}，即將進入遊戲！";
        if (Type == Random) ProcessCtrl.Instance.GoCoroutine(nameof(RandomIE), RandomIE());
        else ProcessCtrl.Instance.GoCoroutine(nameof(StateHint), StateHint());
    }

    Realm Given => Array.Find(_realms, realm => realm.Id == State) ?? _realms[^1];

    /// <summary>The highlight runs round, slower towards its end.</summary>
    IEnumerator RandomIE()
    {
        float time = .05f;
        for (int idx = 1, last = Given.Steps; idx <= last; idx++)
        {
            yield return new Wait(time);
            if (idx > QuickSteps) time += .08f;
            _realms[idx % 3].Toggle.On = true;
        }
        yield return new Wait(.2);
        ProcessCtrl.Instance.GoCoroutine(nameof(StateHint), StateHint());
    }

    IEnumerator StateHint()
    {
        (zhezhao_obj.Active, lords_obj.Active) = (true, false);
        foreach (var realm in _realms)
        {
            realm.Banner.Active = realm == Given;
            realm.Toggle.On = false;
        }
        var positionTween = Given.Banner.Get<PositionTween>()!;
        positionTween.ResetToBeginning();
        positionTween.PlayForward();
        yield return new Wait(1.5);
        UIDialogCtrl.Open(OpeningStory.NightTalk);
    }
}
