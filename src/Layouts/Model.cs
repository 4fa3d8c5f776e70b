namespace Qingshi.Layouts;

/// <summary>
/// One field of a binder. The type may be the name of another binder's class. Without a path, several children have this name, and
/// whoever uses it reads that.
/// </summary>
sealed record Part(string Field, string Type, string? Path);

/// <summary>The class that belongs to a layout or to a part of one.</summary>
sealed record Binder(string Name, string Base, string Place, Many<Part> Parts);

/// <summary>Something wrong in a file. Lines count from 0.</summary>
sealed record Fault(string File, int Line, int Column, string Text);

/// <summary>All that a layout file contributes to the program.</summary>
sealed record LayoutFile(Many<Binder> Binders, Many<string> Components, Many<Fault> Faults);

/// <summary>A hand-written class and the binder from which it derives.</summary>
sealed record HandWritten(string Name, string Space, string Binder, bool IsPublic)
{
    public string FullName => Space == "" ? $"global::{Name}" : $"global::{Space}.{Name}";
}
