namespace Quorin;

/// <summary>Sends messages when a watched key is pressed or released, with the key as filter, and when the network comes or goes.</summary>
public class InputModule : Module
{
    const float DEFAULT_NETWORK_POLLTIME = 1;

    readonly List<KeyInfo> keys = [];
    readonly KeyDowned keyDownMsg = new();
    readonly KeyUpped keyUpMsg = new();
    readonly NetworkReachabilityChanged networkMsg = new();
    float networkCheckTime;
    Reachability prevReachability = Reachability.None;

    /// <summary>Seconds between two checks of the network.</summary>
    public float NetworkPollTime { get; set; } = DEFAULT_NETWORK_POLLTIME;
    public bool EnableKeyInput { get; set; } = true;

    /// <summary>Sent once for each press. Holding the key down does not repeat it.</summary>
    public class KeyDowned : MessageBase;

    public class KeyUpped : MessageBase;

    public class NetworkReachabilityChanged : MessageBase
    {
        public Reachability Prev;
        public Reachability Now;
        public bool Online;
    }

    public static bool GetKey(KeyCode code) => WinInput.GetKey(code);

    /// <summary>Starts watching a key; false when it is watched already.</summary>
    public bool RegisterKey(KeyCode code)
    {
        if (Find(code) != null) return false;
        keys.Add(new KeyInfo(code));
        return true;
    }

    public bool UnregisterKey(KeyCode code) => keys.RemoveAll(key => key.Code == code) > 0;

    public bool IsDowned(KeyCode code) => Find(code) is { IsDown: true };

    public override void Update()
    {
        if (EnableKeyInput) CheckKeys();
        networkCheckTime += Time.Delta;
        if (networkCheckTime < NetworkPollTime) return;
        networkCheckTime = 0;
        CheckNetwork();
    }

    /// <summary>Reports pressed and released keys. Loops by index, because handlers may register more keys meanwhile.</summary>
    void CheckKeys()
    {
        for (var i = 0; i < keys.Count; i++)
        {
            var key = keys[i];
            if (key.IsDown || !GetKey(key.Code)) continue;
            key.IsDown = true;
            GameSystem.Dispatch(keyDownMsg, key.Filter);
        }
        for (var i = 0; i < keys.Count; i++)
        {
            var key = keys[i];
            // Also checks that the key is still down: its release may be missed while the window is in the background or input is off.
            if (!key.IsDown || (GetKey(key.Code) && !Input.GetKeyUp(key.Code))) continue;
            key.IsDown = false;
            GameSystem.Dispatch(keyUpMsg, key.Filter);
        }
    }

    void CheckNetwork()
    {
        var now = Application.Network;
        if (now == prevReachability) return;
        (networkMsg.Prev, networkMsg.Now, networkMsg.Online) = (prevReachability, now, now != Reachability.None);
        prevReachability = now;
        GameSystem.Dispatch(networkMsg);
    }

    KeyInfo? Find(KeyCode code) => keys.Find(key => key.Code == code);

    sealed class KeyInfo(KeyCode code)
    {
        public KeyCode Code => code;

        /// <summary>The key as an object, boxed once instead of for every message.</summary>
        public object Filter { get; } = code;
        public bool IsDown { get; set; }
    }
}
