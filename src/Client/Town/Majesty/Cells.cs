using Qingshi.Art.Figures;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Town;

/// <summary>The player's own figure, which turns when it is dragged.</summary>
public sealed class PlayerVision : PlayerVisionBase
{
    public void CreateVison() => left_raw.Get<FigureStand>()!.Show(Cast.Find(Role.Instance.Imageid));
}

/// <summary>A portrait to choose.</summary>
public sealed class PortraitCircleView : PortraitCircleViewBase
{
    public int ID { get; private set; }

    /// <summary>It can be worn.</summary>
    public bool isRelieve { get; private set; }

    public void Endow(int id, bool isclear)
    {
        (ID, isRelieve) = (id, isclear);
        portraitcircle.Show(id);
        name_txt.Text = id == Role.Instance.FirstHeadID ? "主公" : JsonMgr.GetSingleton().GetHeroByID(id)?.name ?? "";
        Clear.Active = !isclear;
        ShowUse();
    }

    public void ShowUse() => Hint.Active = isRelieve && ID == Role.Instance.HeadId;
}

/// <summary>A portrait frame to choose.</summary>
public sealed class HeadFrameView : HeadFrameViewBase
{
    public int Id { get; private set; }
    public bool IsOwn { get; private set; }

    public void Endow(int id, bool isown)
    {
        (Id, IsOwn) = (id, isown);
        frame_img.Show(id);
        var row = JsonMgr.GetSingleton().GetRoleCaseById(id);
        (name_txt.Text, source_txt.Text) = (row?.name ?? "", isown ? "" : row?.source ?? "");
        head_img.Show(Role.Instance.HeadId);
        head_img.Grey = Lock.Active = !isown;
        ShowUse();
    }

    public void ShowUse() => isUse.Active = IsOwn && Id == Role.Instance.HeadCaseId;
}
