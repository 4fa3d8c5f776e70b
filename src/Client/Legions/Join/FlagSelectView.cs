using Qingshi.Tables;

namespace Qingshi.Client.Legions;

public sealed class FlagSelectView : FlagSelectViewBase
{
    public override void OnCreate()
    {
        close_btn.Closes(UIID.FlagSelect);
        CreateFlagNode();
    }

    void CreateFlagNode()
    {
        foreach (int flag in Enumerable.Range(LegionRules.FlagStartId, LegionRules.FlagCnt)) flagnode.Copy().Offer(flag);
    }
}

public sealed class FlagNode : FlagNodeBase
{
    public void Offer(int flag)
    {
        Node.Name = $"flagnode_{flag}";
        flag_img.Show(flag);
        Node.Get<Button>()!.Clicked = () => Choose(flag);
    }

    static void Choose(int flag)
    {
        ZEventSystem.Dispatch(EventConst.ONSELECTFLAG, flag);
        UIFace.GetSingleton().Close(UIID.FlagSelect);
    }
}
