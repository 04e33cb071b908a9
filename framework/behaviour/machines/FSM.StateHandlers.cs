using System.Collections;

namespace Quorin;

public abstract partial class FSM
{
    /// <summary>What a context does in one of its states.</summary>
    internal sealed class StateHandlers
    {
        public static readonly StateHandlers None = new();

        readonly Dictionary<Type, EventHandler> events = [];
        readonly List<(HandlerMethod Method, Delegate Handler, object? Filter)> messages = [];

        /// <summary>Makes the routine that runs as long as the state lasts.</summary>
        public Func<Updating, IEnumerator>? UpdatingFactory { get; private set; }

        /// <summary>Only a handler for exactly that class of event receives it.</summary>
        public void Dispatch(object evt)
        {
            if (events.TryGetValue(evt.GetType(), out var handler)) handler.Handle(evt);
        }

        /// <summary>Of two routines the first stays, of two handlers the later.</summary>
        public void Add(HandlerMethod method, object context)
        {
            var handler = method.BindTo(context);
            if (method.IsForMessages)
            {
                messages.Add((method, handler, method.HandlerAttribute.FilterFor(context, method.HandlerAttribute.Filter)));
                return;
            }
            var isRoutine = handler is Func<Updating, IEnumerator>;
            if (isRoutine ? UpdatingFactory != null : events.ContainsKey(method.EventType))
                EngineConsole.Error("FSM.ParseFSMEventHandlers(): Handler Duplicated: " + method.Info.DumpString());
            if (isRoutine) UpdatingFactory ??= (Func<Updating, IEnumerator>)handler;
            else events[method.EventType] = (EventHandler)Activator.CreateInstance(typeof(EventHandler<>).MakeGenericType(method.EventType), handler)!;
        }

        public void Register()
        {
            foreach (var (method, handler, filter) in messages)
                GameSystem.Dispatcher.Register(method.EventType, handler, filter, method.HandlerAttribute.Desc);
        }

        public void Unregister()
        {
            foreach (var (method, handler, filter) in messages)
                GameSystem.Dispatcher.Unregister(method.EventType, handler, filter, method.HandlerAttribute.Desc);
        }

        abstract class EventHandler
        {
            public abstract void Handle(object evt);
        }

        sealed class EventHandler<T>(Action<T> handler) : EventHandler
        {
            public override void Handle(object evt) => handler((T)evt);
        }
    }
}
