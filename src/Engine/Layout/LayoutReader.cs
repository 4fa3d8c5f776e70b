/*
 * Turns the parsed XML of one layout into a tree of nodes, in two passes. Read checks the root
 * element, then Build and Fill call each other down the tree: an element becomes a new node, a
 * copy that Layouts makes, a component on the node around it or, inside a use, a change to what
 * was copied. What has to look up other nodes waits in _atEnd until the tree stands. Failures come
 * out as a LayoutException with file and line. A reader serves one call of Read, since _atEnd
 * isn't emptied.
 */
using System.Xml.Linq;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;

namespace Qingshi.Engine;

/// <summary>Builds the nodes that one layout file describes.</summary>
sealed class LayoutReader(string file)
{
    /// <summary>
    /// Copied once, when the class is first used: Find wouldn't recognise a style name that came
    /// later and would put the family before it.
    /// </summary>
    static readonly HashSet<string> s_styles = [.. Styles.Names];

    readonly List<Action> _atEnd = [];
    /// <summary>
    /// Set only when the outermost Build has returned, so nothing but the actions in _atEnd may use
    /// it.
    /// </summary>
    Node _root = null!;

    public Node Read(XElement element)
    {
        if (element.Name.LocalName is not ("view" or "template")) throw Fault(element, "a layout begins with <view> or <template>");
        if ((string?)element.Attribute("name") != file) throw Fault(element, $"its name must be that of the file, \"{file}\"");
        _root = Build(element, null);
        // In the order of queuing: an element's own references come before its Bind, and the
        // binders within it before its own.
        foreach (var action in _atEnd) action();
        return _root;
    }

    Node Build(XElement element, Node? parent)
    {
        string kind = element.Name.LocalName;
        if (!Vocabulary.Elements.TryGetValue(kind, out var made))
            throw Fault(element, $"<{kind}> is unknown. Near it: {Styles.Near(kind, Vocabulary.Elements.Keys)}");
        Node node;
        if (kind == "use") node = Copy(element, parent);
        else
        {
            node = new Node("", parent);
            var widget = made.Widget == "" ? null : Layouts.NewComponent(made.Widget);
            // SetStyle decides by the Label that is already on the node. A label must therefore be
            // added first, or its style would end up on a Surface.
            if (widget is not Label) SetStyle(element, node, made); // grounds lie below all else
            if (widget != null) node.Add(widget);
            if (widget is Label) SetStyle(element, node, made);
        }
        // A use without a name leaves its copy nameless, though the root of the template bears the
        // name of its file.
        node.Name = (string?)element.Attribute("name") ?? "";
        // A template within a layout sleeps as a pattern for copies; the root stays active even if
        // it is a template.
        if (parent != null && (kind == "template" || (string?)element.Attribute("off") == "true")) node.Active = false;
        // A use with neither attribute keeps the box that its template gave it. Place comes after
        // SetStyle because it takes a missing size from the style.
        if (kind != "use" || element.Attribute("at") != null || element.Attribute("size") != null)
            Guard(element, () => Place(element, node));
        Fill(element, node);
        if ((string?)element.Attribute("class") is { } part) AddClass(element, node, part);
        else if (parent == null) AddClass(element, node, file);
        return node;
    }

    Node Copy(XElement element, Node? parent)
    {
        if ((string?)element.Attribute("template") is not { } name) throw Fault(element, "<use> needs a template");
        Node? node = null;
        // A fault inside the template passes through Guard unchanged and names the template's own
        // file and line. If Make fails, Guard throws, so the node is never null below.
        Guard(element, () => node = Layouts.Make(name, parent));
        return node!;
    }

    // Elements within <use> change what the template has by that name; others are added.
    void Fill(XElement element, Node node)
    {
        SetProperties(element, node);
        // Only the first text that isn't blank counts, trimmed at both ends; a backslash followed
        // by n in it becomes a line break.
        if (element.Nodes().OfType<XText>().Select(text => text.Value.Trim()).FirstOrDefault(text => text != "") is { } words)
        {
            if (node.Get<Label>() is not { } label) throw Fault(element, $"<{element.Name.LocalName}> has no text: write it within <text>");
            label.Text = words.Replace("\\n", "\n");
        }
        foreach (var child in element.Elements())
        {
            if (Vocabulary.IsComponent(child)) AddComponent(child, node);
            else if ((string?)child.Attribute("name") is { } name && node.Find(name) is { } known && element.AncestorsAndSelf("use").Any())
                Change(child, known);
            else Build(child, node);
        }
    }

    /// <summary>
    /// Leaves alone what the element doesn't mention. An at or a size places the node anew from
    /// this element, so a size alone doesn't keep the template's place. Any off but "true" wakes a
    /// sleeping node.
    /// </summary>
    void Change(XElement element, Node node)
    {
        if (element.Attribute("style") != null)
            SetStyle(element, node, Vocabulary.Elements.GetValueOrDefault(element.Name.LocalName) ?? new());
        if (element.Attribute("at") != null || element.Attribute("size") != null) Guard(element, () => Place(element, node));
        if ((string?)element.Attribute("off") is { } off) node.Active = off != "true";
        Fill(element, node);
    }

    void SetStyle(XElement element, Node node, Vocabulary.Element kind)
    {
        // An empty style attribute switches off the usual style of the element.
        string style = (string?)element.Attribute("style") ?? kind.Style;
        if (style == "") return;
        Guard(element, () =>
        {
            if (node.Get<Label>() is { } label) (label.Style, label.Ornament) = (Styles.Text(style), Styles.Ornament(style));
            else node.GetOrAdd<Surface>().Style = Find(kind.Family, style);
        });
    }

    /// <summary>A button's "primary" is the style "button primary".</summary>
    static Style Find(string family, string style)
    {
        // A last word that begins with a digit is left out of the lookup only. With the family
        // "button", "primary 2" is looked up as "primary"; if that is unknown, Styles gets "button
        // primary 2".
        string name = style.LastIndexOf(' ') is > 0 and var last && char.IsDigit(style[last + 1]) ? style[..last] : style;
        return Styles.Get(family == "" || s_styles.Contains(name) ? style : $"{family} {style}");
    }

    void SetProperties(XElement element, Node node)
    {
        // Set searches only components that are already there, so the Picture must exist before
        // its sprite is set.
        if (element.Attribute("sprite") != null) node.GetOrAdd<Picture>();
        foreach (var attribute in element.Attributes().Where(Vocabulary.IsProperty)) Set(element, attribute, node.Components);
    }

    void AddComponent(XElement element, Node node)
    {
        string name = element.Name.LocalName;
        var component = Layouts.NewComponent(name) ?? throw Fault(element, $"there is no component {name}");
        node.Add(component);
        // Every attribute must be a property of this one component; others on the node aren't
        // searched.
        foreach (var attribute in element.Attributes()) Set(element, attribute, [component]);
    }

    void Set(XElement element, XAttribute attribute, IEnumerable<Component> components)
    {
        string name = attribute.Name.LocalName, text = attribute.Value;
        if (Properties.Find(components, name) is not var (owner, property))
            throw Fault(element, $"<{element.Name.LocalName}> has no \"{name}\". Near it: {Properties.Near(components, name)}");
        if (!Properties.IsReference(property.PropertyType))
            Guard(element, () => property.SetValue(owner, Properties.Read(text, property.PropertyType)));
        else
        {
            // The path starts at the root of this layout and may lead to an element further down
            // the file, which doesn't exist yet.
            _atEnd.Add(() => Guard(element, () =>
            {
                var node = _root[text];
                property.SetValue(owner, property.PropertyType == typeof(Node) ? node
                    : node.Components.FirstOrDefault(property.PropertyType.IsInstanceOfType)
                        ?? throw new FormatException($"{text} has no {property.PropertyType.Name}"));
            }));
        }
    }

    void AddClass(XElement element, Node node, string name)
    {
        // A layout without a registered class is fine and simply gets no component.
        if (Layouts.NewComponent(name) is not { } component) return;
        node.Add(component);
        if (component is IBinder binder) _atEnd.Add(() => Guard(element, binder.Bind));
    }

    void Place(XElement element, Node node)
    {
        string[] size = ((string?)element.Attribute("size") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (size.Length is not (0 or 2)) throw new FormatException("a size is a width and a height");
        var given = node.Get<Surface>()?.Style?.Size ?? default;
        // With equal anchors the box has a size of its own, which the copy keeps when only its
        // place is given.
        if (size.Length == 0 && element.Name.LocalName == "use" && node.Box.AnchorMin == node.Box.AnchorMax)
            given = new(node.Box.Width, node.Box.Height);
        var (width, height) = (Wanted(0, given.Width), Wanted(1, given.Height));

        string? at = (string?)element.Attribute("at");
        var content = node.Get<IWantsSize>();
        var line = node.Parent?.Get<Arrangement>();
        if (line != null && at != null) Hint().Free = true;
        if (element.Attribute("grow") is { } grow) Hint().Grow = Length.Number(grow.Value);
        if ((string?)element.Attribute("wholeRow") == "true") Hint().WholeRow = true;

        if (line != null && at == null)
        {
            var along = line is Column ? height : width;
            if (line is not Grid && (along is { Share: > 0 } || along == null && content == null)) node.GetOrAdd<LayoutHint>().Grow = 1;
            // A whole share passes: outside a grid it has become Grow along the line, and the box
            // receives only the units.
            if (width is { Share: > 0 and < 1 } || height is { Share: > 0 and < 1 })
                throw new FormatException("shares are for places without a row, column or grid; write grow=\"…\"");
            // A template without a size fills its parent until it is placed.
            (node.Box.AnchorMin, node.Box.AnchorMax) = (new(0, 1), new(0, 1));
            node.Box.Extra = new(width?.Units ?? 0, height?.Units ?? 0);
            Fit(width == null, height == null);
            return;
        }
        if (at == null && node.Parent?.Get<ScrollView>() is { } scroll && node.Order == 0)
        {
            // The first child of a scroll view is its content. If it scrolls only upright, that
            // child sits at the top, fills the width and keeps its height open for Fit.
            at = scroll.Sideways ? scroll.Upright ? "top left" : "left" : "top";
            if (size.Length == 0) (width, height) = (scroll.Sideways ? null : Length.Fill, scroll.Upright ? null : Length.Fill);
        }
        if (at == null)
        {
            // It stands in the middle, and takes the room within the parent's padding where it has no size of its own.
            var padding = node.Parent?.Get<Surface>()?.Style?.Padding ?? default;
            new Placement("centre").Apply(node.Box, width ?? Length.Fill, height ?? Length.Fill);
            var (lower, upper) = (node.Box.LowerOffset, node.Box.UpperOffset);
            // Offsets count from the parent's edges here, so the upper ones are negative: padding
            // of 8 left and 12 right gives 8 and -12, a width 20 less than the parent's.
            if (width == null) (lower.X, upper.X) = (padding.Left, -padding.Right);
            if (height == null) (lower.Y, upper.Y) = (padding.Bottom, -padding.Top);
            (node.Box.LowerOffset, node.Box.UpperOffset) = (lower, upper);
        }
        else
        {
            new Placement(at).Apply(node.Box, width ?? Rest(), height ?? Rest());
            if (!at.StartsWith("fill")) Fit(width == null, height == null);
        }
        if (element.Attribute("pivot") is { } pivot) SetPivot(node.Box, (Vector2)Properties.Read(pivot.Value, typeof(Vector2))!);

        // Null means that nobody named a size. A style of 200 by 0 gives a width of 200 and leaves
        // the height to the content or the parent.
        Length? Wanted(int index, float usual) => size.Length > 0 ? Length.Parse(size[index]) : usual > 0 ? new(0, usual) : null;
        Length Rest() => content == null ? Length.Fill : default;
        LayoutHint Hint() => node.GetOrAdd<LayoutHint>();

        void Fit(bool wide, bool high)
        {
            if (content != null && (wide || high)) (node.GetOrAdd<Fit>().Wide, node.Get<Fit>()!.High) = (wide, high);
        }
    }

    static void SetPivot(Box box, Vector2 pivot)
    {
        // Keeps the offsets that Place has worked out, whatever a new pivot does to them.
        var (lower, upper) = (box.LowerOffset, box.UpperOffset);
        box.Pivot = pivot;
        (box.LowerOffset, box.UpperOffset) = (lower, upper);
    }

    void Guard(XElement element, Action action)
    {
        try { action(); }
        catch (Exception failure) when (failure is not LayoutException)
        {
            // SetValue wraps what a setter throws, so the inner message is the one that tells the
            // cause.
            throw Fault(element, (failure.InnerException ?? failure).Message, failure);
        }
    }

    LayoutException Fault(XObject place, string what, Exception? cause = null) => new(file, place, what, cause);
}
