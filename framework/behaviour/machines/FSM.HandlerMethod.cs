using System.Reflection;

namespace Quorin;

public abstract partial class FSM
{
    /// <summary>A method that handles an event or a message in some state.</summary>
    internal sealed class HandlerMethod
    {
        static readonly HandlerAttribute defaultAttribute = new();

        readonly Type delegateType;

        public HandlerMethod(MethodInfo info)
        {
            Info = info;
            EventType = info.GetParameters()[0].ParameterType;
            IsForMessages = EventType.IsSubclassOf(typeof(MessageCore));
            HandlerAttribute = info.GetAttribute<HandlerAttribute>(true) ?? defaultAttribute;
            delegateType = DispatcherRegistry.DecideDelegateType(info.ReturnType, EventType)!;
        }

        public MethodInfo Info { get; }
        public Type EventType { get; }

        /// <summary>The dispatcher calls it, as its attribute says, while the state is current.</summary>
        public bool IsForMessages { get; }
        public HandlerAttribute HandlerAttribute { get; }

        public bool Overrides(MethodInfo method) => method.IsVirtual && Info.GetBaseDefinition() == method.GetBaseDefinition();

        public Delegate BindTo(object context) => Info.CreateDelegate(delegateType, context);
    }
}
