using JsonData;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

/// <summary>An entry for a menu that only shows the activities and takes no click. No screen places it; a patch may.</summary>
public sealed class UISevenDaysView : UISevenDaysViewBase
{
    /// <summary>One mark offers to select it, the other to cancel that.</summary>
    public void SetInfo(Activity row, bool isChosen)
    {
        (Selected.Active, Cancel.Active) = (!isChosen, isChosen);
        Title.Show(isChosen ? row.menuword1 : row.menuword2);
        Node.GetBelow<UINotifyView>()!.NotifyName = $"OpenActivity_{(ActivityType)row.ID}";
    }
}
