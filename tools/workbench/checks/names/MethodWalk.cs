/*
 * Works out, without running a method, which strings its instructions load, pass on and store. Run
 * walks the body in order while the current frame holds the strings of locals and stack; a jump
 * leaves its frame at its target, to be joined there with what falls through. Step takes values
 * off the stack, lets Move or Call follow them, and puts the results back. What leaves the method
 * goes to the shared CompiledCode: strings for fields, parameters and results to their holders,
 * names for marked parameters to Uses.
 */
using Mono.Cecil;
using Mono.Cecil.Cil;
using Mono.Cecil.Rocks;
using Flow = Mono.Cecil.Cil.FlowControl;

namespace Workbench;

/// <summary>Goes once through the instructions of a method, from top to bottom, and links the strings that it moves.</summary>
sealed class MethodWalk(CompiledCode code, MethodDefinition method)
{
    /// <summary>
    /// Frames waiting at jump targets further down. One left by a backward jump is not picked up,
    /// as the walk has already passed its target.
    /// </summary>
    readonly Dictionary<Instruction, Frame> jumps = [];

    // The parts of interpolated strings that are being put together, the innermost string on top.
    readonly Stack<List<Strings>> interpolations = [];
    Frame frame = null!;
    SequencePoint? line;

    /// <summary>What local variables and the stack hold at one instruction.</summary>
    sealed record Frame(Strings[] Locals, List<Strings> Stack)
    {
        public Frame Copy() => new([.. Locals], [.. Stack]);
        public Frame Or(Frame other) => new([.. Locals.Zip(other.Locals, Strings.Either)], [.. Stack.Zip(other.Stack, Strings.Either)]);
    }

    public void Run()
    {
        var lines = method.DebugInformation.GetSequencePointMapping();
        // Turns short forms such as ldloc.0 into ldloc with the variable as operand, so that the
        // cases in Move match them.
        method.Body.SimplifyMacros();
        frame = new([.. method.Body.Variables.Select(_ => new Strings())], []);
        var fallsThrough = true;
        foreach (var instruction in method.Body.Instructions)
        {
            if (lines.TryGetValue(instruction, out var point) && !point.IsHidden) line = point;
            // For x ? "a" : "b", one branch jumps to the end with its text on the stack and the
            // other falls through with its own; here both are joined. After an unconditional jump,
            // only the arriving frame counts.
            if (jumps.Remove(instruction, out var arriving)) frame = fallsThrough ? frame.Or(arriving) : arriving;
            else if (!fallsThrough) frame.Stack.Clear();
            Step(instruction);
            // The first jump needs a copy, since later steps change the current frame in place.
            foreach (var target in TargetsOf(instruction)) jumps[target] = jumps.TryGetValue(target, out var earlier) ? earlier.Or(frame) : frame.Copy();
            fallsThrough = instruction.OpCode.FlowControl is not (Flow.Branch or Flow.Return or Flow.Throw);
        }
    }

    string Place => line == null ? method.FullName : $"{Path.GetRelativePath(".", line.Document.Url)}({line.StartLine})";

    static Instruction[] TargetsOf(Instruction instruction) =>
        instruction.Operand is Instruction target ? [target] : instruction.Operand as Instruction[] ?? [];

    void Step(Instruction instruction)
    {
        if (instruction is { OpCode.Code: Code.Call or Code.Callvirt or Code.Newobj, Operand: MethodReference called })
        {
            Call(called, isNew: instruction.OpCode.Code == Code.Newobj);
            return;
        }
        // A return has no fixed count, so it takes all that is left: one value, or none in a void
        // method.
        var taken = Pop(instruction.OpCode.Code == Code.Ret ? frame.Stack.Count : CountOf(instruction.OpCode.StackBehaviourPop));
        var result = Move(instruction, taken) ?? new();
        for (var i = CountOf(instruction.OpCode.StackBehaviourPush); i > 0; i--) frame.Stack.Add(result);
    }

    /// <summary>Stores what the instruction stores, and returns what it loads; null for nothing.</summary>
    Strings? Move(Instruction instruction, Strings[] taken)
    {
        switch (instruction.OpCode.Code, instruction.Operand)
        {
            case (Code.Ldstr, string text): return Strings.Literal(text, Place);
            case (Code.Ldarg, ParameterDefinition parameter): return code.HeldBy(parameter);
            case (Code.Ldfld or Code.Ldsfld, FieldReference field): return code.HeldBy(field);
            case (Code.Ldloc, VariableDefinition local): return frame.Locals[local.Index];
            // Code that gets the address of a string may write another one there.
            case (Code.Ldloca, VariableDefinition { VariableType.MetadataType: MetadataType.String } local): return frame.Locals[local.Index] = new();
            case (Code.Ldloca, VariableDefinition local): return frame.Locals[local.Index];
            // An array shares one Strings among its elements, so reading at any index gives the
            // strings of the whole array.
            case (Code.Dup or Code.Ldelem_Ref, _): return taken[0];
            // A local is overwritten, while fields, parameters and results gather strings from all
            // over the code.
            case (Code.Stloc, VariableDefinition local): frame.Locals[local.Index] = taken[0]; break;
            case (Code.Starg, ParameterDefinition parameter): code.HeldBy(parameter).Add(taken[0]); break;
            case (Code.Stfld or Code.Stsfld, FieldReference field): code.HeldBy(field).Add(taken[^1]); break;
            case (Code.Stelem_Ref, _): taken[0].Add(taken[^1]); break;
            case (Code.Ret, _) when taken is [var result]: code.ResultOf(method).Add(result); break;
        }
        return null;
    }

    void Call(MethodReference called, bool isNew)
    {
        var arguments = Pop(called.Parameters.Count);
        var receiver = called.HasThis && !isNew ? Pop(1)[0] : new();
        var result = code.Find(called) is { } own ? CallOwn(own, called, arguments) : CallLibrary(called, receiver, arguments);
        // GetElementType strips modifiers, so an init setter, whose void carries one, pushes
        // nothing. It also strips the pointer from void*, which does push a value. A wrong count
        // here would shift all later arguments.
        if (isNew || called.ReturnType.GetElementType().MetadataType != MetadataType.Void || called.ReturnType.IsPointer) frame.Stack.Add(result ?? new());
    }

    Strings CallOwn(MethodDefinition own, MethodReference called, Strings[] arguments)
    {
        foreach (var (parameter, argument) in own.Parameters.Zip(arguments))
        {
            var marker = parameter.CustomAttributes.FirstOrDefault(attribute => attribute.AttributeType.FullName == typeof(NamesAttribute).FullName);
            // Names for a marked parameter are recorded for the lookup and do not flow on into the
            // called method.
            if (marker == null) code.HeldBy(parameter).Add(argument);
            else code.Uses.Add(new((NameKind)(int)marker.ConstructorArguments[0].Value, (called as GenericInstanceMethod)?.GenericArguments[0].FullName, argument));
        }
        return code.ResultOf(own);
    }

    Strings? CallLibrary(MethodReference called, Strings receiver, Strings[] arguments)
    {
        switch (called.DeclaringType.Name, called.Name)
        {
            // With a single argument, the parts come in one array or sequence and can't be told
            // apart, so the result stays unknown.
            case ("String", "Concat") when arguments.Length > 1: return Strings.Joined(arguments);
            case ("DefaultInterpolatedStringHandler", ".ctor"): interpolations.Push([]); break;
            case ("DefaultInterpolatedStringHandler", "AppendLiteral" or "AppendFormatted"): interpolations.Peek().Add(arguments[0]); break;
            // $"Vox_{x}_Wow" has gathered three parts by now: "Vox_", the strings of x, and
            // "_Wow".
            case ("DefaultInterpolatedStringHandler", "ToStringAndClear"): return Strings.Joined(interpolations.Pop());
            case ("List`1", "Add"): receiver.Add(arguments[0]); break;
            // A list, its enumerator and its items share one Strings, so names added to the list
            // show up in a loop over it.
            case ("List`1", "get_Item" or "GetEnumerator") or ("Enumerator", "get_Current"): return receiver;
        }
        return null;
    }

    /// <summary>Takes values from the stack, the deepest first. Those that nothing has pushed, as a catch finds, are unknown.</summary>
    Strings[] Pop(int count)
    {
        while (frame.Stack.Count < count) frame.Stack.Insert(0, new());
        Strings[] taken = [.. frame.Stack[^count..]];
        frame.Stack.RemoveRange(frame.Stack.Count - count, count);
        return taken;
    }

    /// <summary>
    /// Calls and returns have variable counts and give 0 here, as Call and Step count their values
    /// themselves. Push1_push1, of dup, gives 2.
    /// </summary>
    static int CountOf(StackBehaviour behaviour) => behaviour switch
    {
        StackBehaviour.Pop0 or StackBehaviour.Push0 or StackBehaviour.PopAll or StackBehaviour.Varpop or StackBehaviour.Varpush => 0,
        // The other names list their values: Popref_popi_popref takes three.
        _ => behaviour.ToString().Count('_') + 1,
    };
}
