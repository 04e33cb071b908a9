namespace Varnok;

/// <summary>Connects the game to the attribution plug-in. It is created in the first scene and stays; a second removes itself.</summary>
[RunOrder(InitialExecution.SCRIPT_EXE_ORDER - 1)] // The game reports its first event while its modules are registered.
public class HvAds : ScriptComponent
{
    [Setting("androidEnableDebug")] bool androidEnableDebug = false;
    [Setting("androidPluginClass")] string androidPluginClass = "Attribution";

    /// <summary>The only instance; null in a scene without the plug-in.</summary>
    public static HvAds? instance { get; private set; }

    public void setUserId(string userId) => Call("setUserId", userId);
    public void setHalvexDeviceId(string halvexDeviceId) => Call("setHalvexDeviceId", halvexDeviceId);
    public void trackingEvent(string eventName) => Call("trackingEvent", eventName);
    public void trackingPurchase(string itemId, double itemPrice, string currency) => Call("trackingPurchase", itemId, itemPrice, currency);
    public void sendDebugEnableToNative(bool enable) => Call("setDebugMode", enable);

    protected override void OnWake()
    {
        if (instance)
        {
            Destroy(Node);
            return;
        }
        KeepAcrossLoads(Node);
        instance = this;
        sendDebugEnableToNative(androidEnableDebug);
        Call("onCreate");
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(instance, this)) instance = null;
    }

    void Call(string method, params object[] arguments)
    {
        if (EnginePlatform.IsAndroid) ITrackingService.Current?.CallPlugin(androidPluginClass, method, arguments);
    }
}
