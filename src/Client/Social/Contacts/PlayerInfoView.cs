namespace Qingshi.Client.Social;

public sealed class PlayerInfoView : PlayerInfoViewBase
{
    const float Normal = 955, Small = 735;

    public void SetViewSize(bool isSmallSize) => (infos_obj.Box.Height, corps_obj.Active) = (isSmallSize ? Small : Normal, !isSmallSize);
}
