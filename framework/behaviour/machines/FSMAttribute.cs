namespace Quorin;

/// <summary>
/// Marks a method that handles an event of a <see cref="FSM{TState}"/>; the object that has the method is the machine's context. The only
/// parameter is the event: <see cref="BeginState"/>, <see cref="EndState"/>, <see cref="Updating"/>, <see cref="Initializing"/>, anything
/// passed to <see cref="FSM{TState}.Input"/>, or a message, which arrives only while the state is current. If the attribute names no state,
/// the method's name does.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class FSMAttribute(object? state = null) : Attribute
{
    public object? State => state;

    public bool ForAllState { get; set; }
}
