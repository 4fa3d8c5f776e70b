using Qingshi.Tables;

namespace Qingshi.Client.Consorts;

/// <summary>A consort's head, name and level, or what she still waits for.</summary>
public sealed class NameplateView : NameplateViewBase
{
    const int ResetQuestion = 44, ResetPrice = 2100;

    /// <param name="clicked">Without it the plate only shows her.</param>
    public void Show(PeacockData consort, bool chosen = false, Action? clicked = null)
    {
        var row = consort.GetJsonData();
        (enemy.Sprite, enemy.Grey) = (ResourceMgr.Instance.LoadSprite(row.head), !consort.isUnlock);
        levelico.Get<Surface>()!.Traits = new() { Rarity = (Rarity)consort.PeacockRarity };
        (name_txt.Text, level_txt.Text) = (row.name, consort.isUnlock ? consort.Grade : row.condition_desc);
        (Checkmark.Active, lock_obj.Active) = (chosen, !consort.isUnlock);
        Node.Get<Button>()!.Clicked = clicked;
        remodeling.Node.Active = clicked != null && consort.isUnlock && consort.Cultivate > 0;
        remodeling.Clicked = () =>
            TipCtrl.Ask(ResetQuestion, () => ConsortModule.GetSiongleton().Reset(consort), null, $"{JsonMgr.GetSingleton().Number(ResetPrice)}");
    }
}
