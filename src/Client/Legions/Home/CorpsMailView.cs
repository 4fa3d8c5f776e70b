/*
 * Adds nothing to its base, whose fields CorpsMailCtrl fills and reads.
 */
namespace Qingshi.Client.Legions;

public sealed class CorpsMailView : CorpsMailViewBase;
