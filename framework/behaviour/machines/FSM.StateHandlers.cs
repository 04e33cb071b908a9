using System.Collections;

namespace Quorin;

public abstract partial class FSM
{
    /// <summary>All handlers of one state.</summary>
    internal sealed class StateHandlers
    {
        public static readonly StateHandlers None = new();

        readonly Dictionary<Type, Handler> events = [];
        readonly List<Handler> messages = [];

        /// <summary>Creates the routine that runs while the state lasts; null when the state has none.</summary>
        public Func<Updating, IEnumerator>? UpdatingFactory { get; private set; }

        /// <summary>Calls the handler for exactly this class of event, if there is one.</summary>
        public void Dispatch(object evt)
        {
            if (events.TryGetValue(evt.GetType(), out var handler)) handler.Handle(evt);
        }

        /// <summary>Adds a handler. Of two routines for a state the first counts; of two other handlers for an event, the later.</summary>
        public void Add(Handler handler)
        {
            if (handler.Method.IsForMessages)
            {
                messages.Add(handler);
                return;
            }
            bool isDuplicate;
            if (handler.Call is Func<Updating, IEnumerator> factory)
            {
                isDuplicate = UpdatingFactory != null;
                UpdatingFactory ??= factory;
            }
            else
            {
                isDuplicate = events.Remove(handler.Method.EventType);
                events.Add(handler.Method.EventType, handler);
            }
            if (isDuplicate) EngineConsole.Error("FSM.ParseFSMEventHandlers(): Handler Duplicated: " + handler.Method.Info.DumpString());
        }

        public void Register()
        {
            foreach (var handler in messages) handler.Register();
        }

        public void Unregister()
        {
            foreach (var handler in messages) handler.Unregister();
        }
    }
}
