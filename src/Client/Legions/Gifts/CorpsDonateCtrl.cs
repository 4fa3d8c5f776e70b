using Qingshi.Client.Players;

namespace Qingshi.Client.Legions;

/// <summary>The halls that donations build, each of which raises one attribute of all members' heroes.</summary>
[Screen(UIID.CorpsDonate)]
public sealed class CorpsDonateCtrl : UICtrlBase<CorpsDonateView>, IForMembers;
