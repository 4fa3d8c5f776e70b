using Mono.Cecil;
using Mono.Cecil.Cil;
using Mono.Cecil.Rocks;
using Qingshi.Patches;
using static Mono.Cecil.Cil.Instruction;

namespace Qingshi.Weaver;

/// <summary>Writes <c>if (inUse &amp;&amp; slot is { } patch) return patch.Call(this, arguments…);</c> into methods.</summary>
sealed class Checks
{
    /// <summary>So many arguments <c>LuaPatch</c> takes one by one, which keeps small methods small enough to be inlined.</summary>
    const int MostSingleArguments = 4;

    /// <summary>The runtime inlines every method of up to so many bytes, and the check must not change that.</summary>
    const int AlwaysInlined = 16;

    readonly TypeSystem _types;
    readonly Dictionary<string, MethodReference> _entries = [];

    public Checks(ModuleDefinition module)
    {
        _types = module.TypeSystem;
        var library = new AssemblyNameReference("Qingshi.Patches", new(1, 0, 0, 0));
        if (module.AssemblyReferences.FirstOrDefault(known => known.Name == library.Name) is { } referenced) library = referenced;
        else module.AssemblyReferences.Add(library);
        Patch = new("Qingshi.Patches", "LuaPatch", module, library);
        InUse = new(HotFixConfig.InUse, FieldAttributes.Public | FieldAttributes.Static, _types.Boolean);
    }

    public TypeReference Patch { get; }

    /// <summary>Whether any slot was ever filled. Methods that are inlined together share this one test.</summary>
    public FieldDefinition InUse { get; }

    /// <summary>Without the modifiers that <c>in</c> and <c>init</c> add.</summary>
    public static TypeReference Bare(TypeReference type) => type is IModifierType modified ? Bare(modified.ElementType) : type;

    public void Add(MethodDefinition method, FieldDefinition slot)
    {
        if (method is { NoInlining: false, Body.CodeSize: <= AlwaysInlined }) method.AggressiveInlining = true;

        // The slot is read once, so that another thread may empty it at any time.
        Instruction empty = Create(OpCodes.Pop), end = Create(OpCodes.Nop);
        Instruction ifUnused = Create(OpCodes.Brfalse, end), ifEmpty = Create(OpCodes.Brfalse, empty);
        List<Instruction> check = [Create(OpCodes.Ldsfld, InUse), ifUnused, Create(OpCodes.Ldsfld, slot), Create(OpCodes.Dup), ifEmpty];
        var arguments = ArgumentsOf(method);
        var result = Bare(method.ReturnType) is { MetadataType: not MetadataType.Void } type ? type : null;
        if (arguments.Count > MostSingleArguments || arguments.Exists(argument => argument.IsReference))
            CallWithArray(check, method.Body, arguments, result);
        else
        {
            ifUnused.OpCode = ifEmpty.OpCode = OpCodes.Brfalse_S;
            CallOneByOne(check, arguments, result);
        }
        check.AddRange([Create(OpCodes.Ret), empty, end]);
        if (method.IsConstructor) Append(method.Body, check);
        else Prepend(method, check);
    }

    static void Prepend(MethodDefinition method, List<Instruction> check)
    {
        for (int i = 0; i < check.Count; i++) method.Body.Instructions.Insert(i, check[i]);

        // The method's first line begins at the check, so that the trace of a patch's error shows it.
        var debug = method.DebugInformation;
        if (debug.Scope != null) debug.Scope.Start = new(check[0]);
        if (debug.SequencePoints is [var first, ..] points)
        {
            points[0] = new(check[0], first.Document)
            {
                StartLine = first.StartLine, StartColumn = first.StartColumn, EndLine = first.EndLine, EndColumn = first.EndColumn,
            };
        }
    }

    /// <summary>A constructor runs first, and every way out of it leads to the check.</summary>
    static void Append(MethodBody body, List<Instruction> check)
    {
        body.SimplifyMacros();
        foreach (var instruction in body.Instructions)
            if (instruction.OpCode == OpCodes.Ret) (instruction.OpCode, instruction.Operand) = (OpCodes.Br, check[0]);
        foreach (var handler in body.ExceptionHandlers) handler.HandlerEnd ??= check[0];
        foreach (var instruction in check) body.Instructions.Add(instruction);
        body.Instructions.Add(Create(OpCodes.Ret));
        body.OptimizeMacros();
    }

    void CallOneByOne(List<Instruction> code, List<Argument> arguments, TypeReference? result)
    {
        var types = new List<TypeReference>();
        foreach (var argument in arguments)
        {
            code.Add(argument.Load());
            types.Add(argument.NeedsBox ? argument.Type : _types.Object);
        }
        if (result != null) types.Add(result);
        code.Add(Call(result == null ? "Run" : "Call", types, entry =>
        {
            for (int i = 0; i < arguments.Count; i++) entry.Parameters.Add(new(entry.GenericParameters[i]));
            if (result != null) entry.ReturnType = entry.GenericParameters[^1];
        }));
    }

    /// <summary>What was passed by reference is afterwards taken back out of the array.</summary>
    void CallWithArray(List<Instruction> code, MethodBody body, List<Argument> arguments, TypeReference? result)
    {
        var array = new VariableDefinition(new ArrayType(_types.Object));
        body.Variables.Add(array);
        code.AddRange([Create(OpCodes.Ldc_I4, arguments.Count), Create(OpCodes.Newarr, _types.Object), Create(OpCodes.Stloc, array)]);
        for (int i = 0; i < arguments.Count; i++)
        {
            var argument = arguments[i];
            if (argument.IsReference && argument.Parameter is { IsOut: true, IsIn: false }) continue;
            code.AddRange([Create(OpCodes.Ldloc, array), Create(OpCodes.Ldc_I4, i), argument.Load()]);
            if (argument.IsReference) code.Add(Create(OpCodes.Ldobj, argument.Type));
            if (argument.NeedsBox) code.Add(Create(OpCodes.Box, argument.Type));
            code.Add(Create(OpCodes.Stelem_Ref));
        }
        code.Add(Create(OpCodes.Ldloc, array));
        code.Add(Call(result == null ? "RunWith" : "CallWith", result == null ? [] : [result], entry =>
        {
            entry.Parameters.Add(new(array.VariableType));
            if (result != null) entry.ReturnType = entry.GenericParameters[0];
        }));
        for (int i = 0; i < arguments.Count; i++)
        {
            var argument = arguments[i];
            if (!argument.IsReference || argument.Parameter is { IsIn: true, IsOut: false }) continue;
            var takeBack = Call("TakeBack", [argument.Type], entry =>
            {
                (entry.HasThis, entry.ReturnType) = (false, entry.GenericParameters[0]);
                entry.Parameters.Add(new(_types.Object));
            });
            code.AddRange([argument.Load(), Create(OpCodes.Ldloc, array), Create(OpCodes.Ldc_I4, i), Create(OpCodes.Ldelem_Ref)]);
            code.AddRange([takeBack, Create(OpCodes.Stobj, argument.Type)]);
        }
    }

    /// <summary>Calls a method of <c>LuaPatch</c>, whose signature is described when it is first used.</summary>
    Instruction Call(string name, List<TypeReference> types, Action<MethodReference> describe)
    {
        if (!_entries.TryGetValue(name + types.Count, out var entry))
        {
            _entries[name + types.Count] = entry = new(name, _types.Void, Patch) { HasThis = true };
            for (int i = 0; i < types.Count; i++) entry.GenericParameters.Add(new(entry));
            if (types.Count > 0) entry.CallingConvention = MethodCallingConvention.Generic;
            describe(entry);
        }
        if (types.Count == 0) return Create(OpCodes.Call, entry);
        var instance = new GenericInstanceMethod(entry);
        foreach (var type in types) instance.GenericArguments.Add(type);
        return Create(OpCodes.Call, instance);
    }

    List<Argument> ArgumentsOf(MethodDefinition method)
    {
        var arguments = new List<Argument>();
        var owner = method.DeclaringType;
        if (method.HasThis && !owner.IsValueType) arguments.Add(new(method.Body.ThisParameter, _types.Object, IsReference: false));
        else if (method.HasThis)
        {
            TypeReference own = owner.HasGenericParameters ? owner.MakeGenericInstanceType([.. owner.GenericParameters]) : owner;
            arguments.Add(new(method.Body.ThisParameter, own, IsReference: true));
        }
        foreach (var parameter in method.Parameters)
        {
            var type = Bare(parameter.ParameterType);
            arguments.Add(new(parameter, type is ByReferenceType reference ? Bare(reference.ElementType) : type, type.IsByReference));
        }
        return arguments;
    }

    sealed record Argument(ParameterDefinition Parameter, TypeReference Type, bool IsReference)
    {
        public bool NeedsBox => Type.IsValueType || Type.IsGenericParameter;

        public Instruction Load() => Parameter.Sequence switch
        {
            <= 0 => Create(OpCodes.Ldarg_0),
            1 => Create(OpCodes.Ldarg_1),
            2 => Create(OpCodes.Ldarg_2),
            3 => Create(OpCodes.Ldarg_3),
            _ => Create(OpCodes.Ldarg, Parameter),
        };
    }
}
