using Mono.Cecil;
using Mono.Cecil.Cil;
using Qingshi.Engine.Nodes;

namespace Qingshi.Client.Tests.Core;

/// <summary>
/// A static field outlives the game that a test has played, so whatever changes in one is forgotten, or listed with a reason.
/// </summary>
public sealed class LeftoverTests
{
    /// <summary>What may stay: these fields, and all of these classes.</summary>
    static readonly Dictionary<string, string> s_staying = new()
    {
        ["each start sets it anew"] =
            "AccountSdk.OwnServer AggregateSDKHelper.instance AppFolders AssetBundle Button CanvasView.Instance CanvasView.PlayerLevel " +
            "CanvasView.graphic Display HotUpdate.Instance HotUpdate.RemoteRes HotUpdate.s_begun HotUpdate.s_checking " +
            "ItemWays.s_gates Layouts Log MergeSdkHelper.instance " +
            "OrderSDKHelper.Instance PathUtil.s_ownFolder PhoneSdkHelper.Instance ProcessCtrl.Instance " +
            "PublisherSdkHelper.CurrentActivity PublisherSdkHelper.Instance Templates.s_makers UIFace.IsOpened",
        ["empty once the nodes are gone"] =
            "Canvas Easels Focus ITweener.current Overlay SceneCamera SceneryModel Solid UIBillboard.s_taken ZEventSystem.s_depth " +
            "ZEventSystem.s_withRemoved",
        ["made once for all games"] =
            "BillboardTurns ColorMgr.s_border ColorMgr.s_colors ColorMgr.s_tables Darkroom FightCode.s_compiling HeroMgr.s_unLockLv Inks " +
            "Layers LayoutCheck Lettering Painter References StampCache Styles Typefaces",
        ["of the machine"] = "GameWindow GraphicsDevice NativeMemory Reachability.s_changes SoundDevice Studio",
        ["a count that only has to go on"] = "Input News.s_told Paragraph RemoteObj.s_suid Stamp TipsMgr.Opened",
    };

    const string Listening = $"add_{nameof(NodeTree.Emptied)}";

    static readonly string[] s_changes =
        ["Add", "AddRange", "Clear", "Enqueue", "GetOrAdd", "Insert", "Push", "Remove", "set_Item", "TryAdd"];

    [Fact]
    public void What_changes_in_a_static_field_is_forgotten_with_the_game()
    {
        string[] kept = [.. Kept(typeof(Client).Assembly.Location), .. Kept(typeof(NodeTree).Assembly.Location)];
        var staying = s_staying.SelectMany(entry => entry.Value.Split(' ')).ToArray();
        Faults.None(kept.Where(field => !staying.Contains(field) && !staying.Contains(field.Split('.')[0])),
            $"The next test would find what the last has left there. Forget it in {nameof(NodeTree)}.{nameof(NodeTree.Emptied)}, " +
            "to which the static constructor listens, or say here why it may stay.");
        Faults.None(staying.Except(kept).Except(kept.Select(field => field.Split('.')[0])),
            "They keep nothing: take them out of the list.");
    }

    /// <summary>The static fields that change after their class was made, and that nobody forgets.</summary>
    static string[] Kept(string assembly)
    {
        using var module = ModuleDefinition.ReadModule(assembly);
        var methods = module.GetTypes().SelectMany(type => type.Methods).Where(method => method.HasBody).ToArray();
        var forgetting = new HashSet<MethodDefinition>();
        foreach (var method in methods)
        {
            if (method is { Name: nameof(NodeTree.Reset), DeclaringType.Name: nameof(NodeTree) }) Follow(method);
            if (method.Name == ".cctor" && Operands<MethodReference>(method).Any(called => called.Name == Listening))
                foreach (var listener in method.Body.Instructions.Where(step => step.OpCode.Code == Code.Ldftn)) Follow(listener.Operand);
        }
        var forgotten = forgetting.SelectMany(Operands<FieldDefinition>).ToHashSet();
        return
        [
            .. methods.Where(method => method.Name != ".cctor").SelectMany(Changed).Distinct().Except(forgotten)
                .Where(field => !field.Name.StartsWith("<>") && !field.DeclaringType.Name.StartsWith('<'))
                .Select(field => $"{field.DeclaringType.Name}.{field.Name.Replace("<", "").Replace(">k__BackingField", "")}"),
        ];

        void Follow(object called)
        {
            if (called is not MethodDefinition { HasBody: true } method || !forgetting.Add(method)) return;
            foreach (var next in Operands<MethodDefinition>(method)) Follow(next);
        }
    }

    static IEnumerable<FieldDefinition> Changed(MethodDefinition method)
    {
        var filled = Operands<MethodReference>(method).Where(called => s_changes.Contains(called.Name))
            .Select(called => called.DeclaringType.FullName).ToHashSet();
        return method.Body.Instructions.Where(step => step.Operand is FieldDefinition field && step.OpCode.Code switch
        {
            Code.Stsfld => true,
            Code.Ldsflda => !field.IsInitOnly,
            Code.Ldsfld => filled.Contains(field.FieldType.FullName),
            _ => false,
        }).Select(step => (FieldDefinition)step.Operand);
    }

    static IEnumerable<T> Operands<T>(MethodDefinition method) => method.Body.Instructions.Select(step => step.Operand).OfType<T>();
}
