using System.Reflection;

namespace Quorin;

public abstract partial class FSM
{
    /// <summary>A method of a context class that handles an event or a message in some states.</summary>
    internal sealed class HandlerMethod
    {
        static readonly HandlerAttribute defaultAttribute = new();

        readonly Type delegateType;
        readonly Type handlerType;

        public HandlerMethod(MethodInfo info)
        {
            Info = info;
            EventType = info.GetParameters()[0].ParameterType;
            IsForMessages = EventType.IsSubclassOf(typeof(MessageCore));
            HandlerAttribute = info.GetAttribute<HandlerAttribute>(true) ?? defaultAttribute;
            delegateType = DispatcherRegistry.DecideDelegateType(info.ReturnType, EventType)!;
            handlerType = typeof(Handler<>).MakeGenericType(EventType);
        }

        public MethodInfo Info { get; }
        public Type EventType { get; }

        /// <summary>Whether the dispatcher calls the method, while its state is current; other events come from the machine.</summary>
        public bool IsForMessages { get; }
        public HandlerAttribute HandlerAttribute { get; }

        public bool Overrides(MethodInfo method) => method.IsVirtual && Info.GetBaseDefinition() == method.GetBaseDefinition();

        public Handler BindTo(object context) =>
            (Handler)Activator.CreateInstance(handlerType, this, context, Info.CreateDelegate(delegateType, context))!;
    }

    /// <summary>A handler method bound to the object on which it is called.</summary>
    internal abstract class Handler(HandlerMethod method, object context, Delegate call)
    {
        // A filter may stand for "the owner", which is the context here.
        readonly object? filter = method.HandlerAttribute.FilterFor(context, method.HandlerAttribute.Filter);

        public HandlerMethod Method => method;
        public Delegate Call => call;

        public abstract void Handle(object evt);

        public void Register() => GameSystem.Dispatcher.Register(method.EventType, call, filter, method.HandlerAttribute.Desc);
        public void Unregister() => GameSystem.Dispatcher.Unregister(method.EventType, call, filter, method.HandlerAttribute.Desc);
    }

    sealed class Handler<T>(HandlerMethod method, object context, Delegate call) : Handler(method, context, call)
    {
        public override void Handle(object evt) => ((Action<T>)Call)((T)evt);
    }
}
