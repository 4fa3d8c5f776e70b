/*
 * Hands the desk the present declaration, null while there is no BaseData, with
 * Module.CorpsDeclaration as its action.
 */
using Qingshi.Client.Players;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

[Screen(UIID.CorpsDeclaration)]
public sealed class CorpsDeclarationCtrl : UICtrlBase<CorpsDeclarationView>, IForMembers
{
    public override void OnOpen() => mView.desk.Open(UIID.CorpsDeclaration, Corps.BaseData?.Declare, Module.CorpsDeclaration);
}
