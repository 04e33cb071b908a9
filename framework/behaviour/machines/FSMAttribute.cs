namespace Quorin;

/// <summary>
/// Marks a handler of the <see cref="FSM{TState}"/> whose context the object is. Its one parameter is the event:
/// <see cref="BeginState"/>, <see cref="EndState"/>, <see cref="Updating"/>, <see cref="Initializing"/>, whatever is given to
/// <see cref="FSM{TState}.Input"/>, or a message, which it receives only while its state is current.
/// Without a state the method's name says which one it is for.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class FSMAttribute(object? state = null) : Attribute
{
    public object? State => state;

    public bool ForAllState { get; set; }
}
