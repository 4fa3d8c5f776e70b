using Mono.Cecil;
using Mono.Cecil.Cil;
using Qingshi.Engine.Nodes;

namespace Qingshi.Client.Tests.Core;

/// <summary>
/// A static field outlives the game that a test has played, so whatever changes in one is forgotten, or listed with a reason.
/// </summary>
public sealed class LeftoverTests
{
    /// <summary>The fields that may stay, by the reason.</summary>
    static readonly Dictionary<string, string> s_staying = new()
    {
        ["each start sets it anew"] =
            "AggregateSDKHelper.instance AppFolders.Data AppFolders.Package AssetBundle.Kinds Button.Refused " +
            "Canvas.LayerNames CanvasView.graphic CanvasView.Instance CanvasView.PlayerLevel Control.Hurried Display.Pixels " +
            "Display.Scale Display.Units HotUpdate.Instance HotUpdate.RemoteRes HotUpdate.s_begun HotUpdate.s_checking ItemWays.s_gates " +
            "Layouts.Folder Layouts.Sprites MergeSdkHelper.instance OrderSDKHelper.Instance Paragraph.PictureOf " +
            "PathUtil.s_ownFolder PhoneSdkHelper.Instance ProcessCtrl.Instance PublisherSdkHelper.CurrentActivity " +
            "PublisherSdkHelper.Instance Templates.s_makers UIFace.IsOpened",
        ["empty once the nodes are gone"] =
            "BillboardTurns.s_frame BillboardTurns.s_seen BillboardTurns.s_waiting Canvas.s_all Display.Resized Easels.s_staged " +
            "Easels.s_waiting Focus.s_fields ITweener.current Log.Written Overlay.s_all SceneCamera.s_all SceneryModel.s_all " +
            "Solid.s_all UIBillboard.s_taken ZEventSystem.s_depth ZEventSystem.s_withRemoved",
        ["made once for all games"] =
            "ColorMgr.s_border ColorMgr.s_colors ColorMgr.s_tables Darkroom.s_idle FightCode.s_compiling HeroMgr.s_unLockLv " +
            "Inks.s_mine Layers.s_names LayoutCheck.s_opaque Layouts.s_classes Layouts.s_names Layouts.s_open Layouts.s_texts " +
            "Layouts.s_trees Lettering.Fonts Lettering.Runs Painter.s_filters References.s_fields StampCache.s_mine Styles.Asked " +
            "Styles.s_book Styles.s_density Typefaces.Found Typefaces.StandIns ZEventSystem.s_forms",
        ["of the machine"] =
            "GameWindow.Current GraphicsDevice.Main Input.Clipboard NativeMemory.s_collecting Reachability.s_changes " +
            "SoundDevice.Current Studio.HasCard Studio.s_isWatched Studio.s_main Studio.s_missing XButtons.s_telling",
        ["a count that only has to go on"] =
            "Input.Deeds News.s_told Paragraph.s_count RemoteObj.s_suid Stamp.s_count TipsMgr.Opened",
    };

    const string Listening = $"add_{nameof(NodeTree.Emptied)}";

    static readonly string[] s_changes =
        ["Add", "AddRange", "Clear", "Enqueue", "GetOrAdd", "Insert", "Push", "Remove", "set_Item", "TryAdd"];

    [Fact]
    public void What_changes_in_a_static_field_is_forgotten_with_the_game()
    {
        string[] kept = [.. Kept(typeof(Client).Assembly.Location), .. Kept(typeof(NodeTree).Assembly.Location)];
        var staying = s_staying.SelectMany(entry => entry.Value.Split(' ')).ToArray();
        Faults.None(kept.Except(staying),
            $"The next test would find what the last has left there. Forget it in {nameof(NodeTree)}.{nameof(NodeTree.Emptied)}, " +
            "to which the static constructor listens, or say here why it may stay.");
        Faults.None(staying.Except(kept), "They keep nothing: take them out of the list.");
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
