using Qingshi.Tables;

namespace Qingshi.Client.Player;

/// <summary>A portrait to choose.</summary>
public sealed class PortraitCircleView : PortraitCircleViewBase
{
    public int ID { get; private set; }

    /// <summary>It can be worn.</summary>
    public bool isRelieve { get; private set; }

    public void Endow(int id, bool isclear)
    {
        (ID, isRelieve) = (id, isclear);
        portraitcircle.Sprite = ResourceMgr.Instance.LoadSprite(id);
        Clear.Active = !isclear;
        ShowUse();
    }

    public void ShowUse() => Hint.Node.Active = isRelieve && ID == Role.Instance.HeadId;
}

/// <summary>A portrait frame to choose.</summary>
public sealed class HeadFrameView : HeadFrameViewBase
{
    public int Id { get; private set; }
    public bool IsOwn { get; private set; }

    public void Endow(int id, bool isown)
    {
        (Id, IsOwn) = (id, isown);
        frame_img.Sprite = ResourceMgr.Instance.LoadSprite(id);
        name_txt.Text = JsonMgr.GetSingleton().GetRoleCaseById(id)?.name ?? "";
        Lock.Active = !isown;
        ShowUse();
    }

    public void ShowUse() => isUse.Node.Active = IsOwn && Id == Role.Instance.HeadCaseId;
}
