using Mono.Cecil;
using Qingshi.Patches;

namespace Qingshi.Weaver;

/// <summary>Decides which methods of a module get a slot, and keeps the slots as the static fields of one class.</summary>
sealed class Slots(ModuleDefinition module)
{
    const TypeAttributes StaticClass = TypeAttributes.Abstract | TypeAttributes.Sealed;
    const GenericParameterAttributes AllowsRefStruct = (GenericParameterAttributes)0x20;

    readonly Dictionary<TypeReference, bool> _outside = [], _stackOnly = [];

    /// <summary>Gives the methods that stay without a slot, each with the reason.</summary>
    public List<string> Weave()
    {
        var checks = new Checks(module);
        var slots = new TypeDefinition("", HotFixConfig.SlotClass, StaticClass, module.TypeSystem.Object);
        slots.Fields.Add(checks.InUse);
        var left = new List<string>();
        foreach (var type in module.Types) Visit(type);
        module.Types.Add(slots);
        return left;

        void Visit(TypeDefinition type)
        {
            string name = type.FullName.Replace('/', '+');
            if (IsGenerated(type) || HotFixConfig.IsClosed(name)) return;
            var outside = new HashSet<string>();
            FindOutside(type, outside);
            var overloads = new Dictionary<string, int>();
            foreach (var method in type.Methods)
            {
                int overload = overloads.GetValueOrDefault(method.Name);
                overloads[method.Name] = overload + 1;
                if (!method.HasBody || IsGenerated(method) || method is { IsConstructor: true, IsStatic: true }) continue;
                string slotName = HotFixConfig.SlotName(name, method.Name, overload);
                if (outside.Contains(method.Name)) left.Add($"{slotName}\tuses files, processes or the network");
                else if (!CanBePassed(method)) left.Add($"{slotName}\thas a span, a pointer or a reference in its signature");
                else
                {
                    var slot = new FieldDefinition(slotName, FieldAttributes.Public | FieldAttributes.Static, checks.Patch);
                    slots.Fields.Add(slot);
                    checks.Add(method, slot);
                }
            }
            foreach (var nested in type.NestedTypes) Visit(nested);
        }
    }

    /// <summary>Closures, state machines and local functions; their names hold that of the method in which they were written.</summary>
    static bool IsGenerated(MemberReference member) => member.Name[0] == '<';

    static string WrittenIn(MethodDefinition method)
    {
        string name = IsGenerated(method) || !IsGenerated(method.DeclaringType) ? method.Name : method.DeclaringType.Name;
        return name[0] == '<' ? name.TrimStart('<').Split('>')[0] : name;
    }

    void FindOutside(TypeDefinition type, HashSet<string> names)
    {
        foreach (var method in type.Methods)
        {
            if (!method.HasBody) continue;
            foreach (var instruction in method.Body.Instructions)
                if (instruction.Operand is MethodReference called && IsOutside(called.DeclaringType.GetElementType()))
                    names.Add(WrittenIn(method));
        }
        foreach (var nested in type.NestedTypes)
            if (IsGenerated(nested)) FindOutside(nested, names);
    }

    bool IsOutside(TypeReference type) =>
        _outside.TryGetValue(type, out bool known) ? known : _outside[type] = HotFixConfig.IsOutside(type.FullName);

    bool CanBePassed(MethodDefinition method)
    {
        if (method.CallingConvention == MethodCallingConvention.VarArg || method.HasThis && !CanBeBoxed(method.DeclaringType)) return false;
        foreach (var parameter in method.Parameters)
        {
            var type = Checks.Bare(parameter.ParameterType);
            if (!CanBeBoxed(type is ByReferenceType reference ? reference.ElementType : type)) return false;
        }
        return CanBeBoxed(method.ReturnType);
    }

    bool CanBeBoxed(TypeReference type) => Checks.Bare(type) switch
    {
        ByReferenceType or PointerType or FunctionPointerType or { MetadataType: MetadataType.TypedByReference } => false,
        GenericParameter parameter => (parameter.Attributes & AllowsRefStruct) == 0,
        { IsValueType: true, IsPrimitive: false } value => !IsStackOnly(value.GetElementType()),
        _ => true,
    };

    bool IsStackOnly(TypeReference type) => _stackOnly.TryGetValue(type, out bool known) ? known
        : _stackOnly[type] = type.Resolve()?.CustomAttributes.Any(mark => mark.AttributeType.Name == "IsByRefLikeAttribute") ?? true;
}
