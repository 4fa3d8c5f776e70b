/*
 * Adds nothing to its base; CorpsDeclarationCtrl works on the inherited desk.
 */
namespace Qingshi.Client.Legions;

public sealed class CorpsDeclarationView : CropsDeclarationViewBase;
