/*
 * Tests the source generator that turns layout files into typed base classes. Build compiles the
 * Client source together with what BinderGenerator makes of the given layouts and returns the
 * error messages. Client uses the expected fields and base classes, so a clean compilation is
 * itself the proof that they exist with fitting types. The test then spoils the Shop layout in one
 * way after another and looks for the matching error.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Text;
using Qingshi.Layouts;

namespace Qingshi.Engine.Tests;

public sealed class LayoutGeneratorTests
{
    /// <summary>
    /// The names are awkward on purpose: "Image (1)" must become Image_1, the second name_txt gets
    /// its parent's name in front, and " gift_btn" goes by its field attribute. Held and
    /// UIBillboard live in different namespaces of the client.
    /// </summary>
    const string Shop = """
        <view name="ShopView">
          <box name="Image (1)"><text name="name_txt"/></box>
          <box name="other"><text name="name_txt"/></box>
          <use template="GoodsCell" name="first"/>
          <use template="GoodsCell" name="buy_btn"/>
          <template name="row" class="ShopRow"><image name="icon_img"/></template>
          <image name="hero_bb"><UIBillboard/><Held/></image>
          <button name=" gift_btn" field="present_btn"/>
        </view>
        """;

    /// <summary>
    /// ShopViewBase, ShopRowBase and GoodsCellBase come from the generator, so this source doesn't
    /// compile without it.
    /// </summary>
    const string Client = """
        using Qingshi.Engine.Nodes;
        namespace Qingshi.Client.UI
        {
            public class UIViewBase : Component;
            public class UIBillboard : Component;
        }
        namespace Qingshi.Client.Items
        {
            public class Held : Component;
        }
        namespace Qingshi.Client.Shops
        {
            using Qingshi.Client.Views;
            public class ShopView : ShopViewBase
            {
                object[] Typed => [Image_1, other_name_txt.Text, first.Price, buy_btn.Clicked, row.Icon, hero_bb.Node, present_btn];
            }
            class ShopRow : ShopRowBase { public object Icon => icon_img; }
            public class GoodsCell : GoodsCellBase { public int Price; }
        }
        """;

    sealed class File(string name, string text) : AdditionalText
    {
        /// <summary>
        /// The end of this path is what messages quote, as in "ShopView.xml has several children".
        /// </summary>
        public override string Path => $"/layouts/{name}.xml";
        public override SourceText GetText(CancellationToken stop = default) => SourceText.From(text);
    }

    /// <summary>Compiles the client with these layouts and returns the errors.</summary>
    static string[] Build(params (string Name, string Text)[] layouts)
    {
        // The runtime lists the assemblies of the running test process here, so the client
        // compiles against the same engine as the tests.
        var references = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Select(file => MetadataReference.CreateFromFile(file));
        var client = CSharpCompilation.Create("Client", [CSharpSyntaxTree.ParseText(Client)], references,
            new(OutputKind.DynamicallyLinkedLibrary, nullableContextOptions: NullableContextOptions.Enable));
        CSharpGeneratorDriver.Create([new BinderGenerator().AsSourceGenerator()],
            layouts.Select(layout => new File(layout.Name, layout.Text)))
            .RunGeneratorsAndUpdateCompilation(client, out var whole, out var faults);
        // The generator's own faults stand before the compiler's, on which the check of the first
        // message below relies.
        return [.. faults.Concat(whole.GetDiagnostics()).Where(found => found.Severity == DiagnosticSeverity.Error)
            .Select(found => found.GetMessage())];
    }

    [Fact]
    public void Every_named_child_has_a_typed_field_and_a_missing_one_breaks_the_build()
    {
        var cell = ("GoodsCell", "<template name=\"GoodsCell\"/>");
        Assert.Equal([], Build(("ShopView", Shop), cell));
        Assert.Contains("'ShopRowBase'", string.Join('\n', Build(("ShopView", Shop.Replace("class=\"ShopRow\"", "")), cell)));
        Assert.Contains("present_btn", string.Join('\n', Build(("ShopView", Shop.Replace(" field=\"present_btn\"", "")), cell)));
        // This Contains looks for a whole message in the array, while the joined ones look for a
        // part of the text.
        Assert.Contains("\"name_txt\" promises a Label, which <image> is not", Build(("ShopView", Shop.Replace("text", "image")), cell));
        // The added button takes the name that the gift button already claims through its field
        // attribute.
        string second = Shop.Replace("<box name=\"other\">", "<button name=\"present_btn\"/><box name=\"other\">");
        Assert.Contains("ShopView.xml has several children called present_btn", string.Join('\n', Build(("ShopView", second), cell)));
        Assert.StartsWith("Unexpected end of file", Build(("ShopView", "<view"), cell)[0]);
    }
}
