using System.Xml;
using System.Xml.Linq;

namespace Qingshi.Engine;

/// <summary>A layout that can't be read. The message begins with the file and line.</summary>
public sealed class LayoutException(string file, int line, string what, Exception? cause = null)
    : Exception($"{file}.xml({line}): {what}", cause)
{
    internal LayoutException(string file, XObject place, string what, Exception? cause = null)
        : this(file, ((IXmlLineInfo)place).LineNumber, what, cause) { }
}
