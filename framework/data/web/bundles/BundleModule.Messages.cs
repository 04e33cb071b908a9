/*
 * Defines the messages by which other code asks a bundle module for work: a request names its
 * bundle, and its handler fills in the results before replying.
 */
namespace Quorin;

public abstract partial class BundleModule
{
    public class Initialized : SuccessMessageBase;

    public class LoadRequest : SuccessRequestBase
    {
        public string BundleName = "";
        public string AssetName = "";
        public Type Type = typeof(EngineObject);
        public bool IsAsync;
        public object? Object;
    }

    public class LoadSceneRequest : SuccessRequestBase
    {
        public string BundleName = "";
        public string SceneName = "";
        public bool Additive;
    }

    public class InstantiateRequest : RequestBase
    {
        public string BundleName = "";
        public string TemplateName = "";

        /// <summary>The new instance; null when that has failed.</summary>
        public SceneNode? SceneNode;
    }

    public class ListAssetsRequest : SuccessRequestBase
    {
        public string BundleName = "";
        /// <summary>
        /// May be the module's own list and not a copy, so a receiver must not change it.
        /// </summary>
        public List<string>? AssetNames;
    }

    public class ListScenesRequest : SuccessRequestBase
    {
        public string BundleName = "";
        public List<string>? ScenePaths;
    }

    /// <summary>Opens a bundle and holds it until <see cref="UnsettleBundleCall"/>.</summary>
    public class SettleBundleRequest : SuccessRequestBase
    {
        public string BundleName = "";
        /// <summary>
        /// True when this bundle's own file could not be opened, false when a bundle that it needs
        /// failed.
        /// </summary>
        public bool IsFileCorrupted;
    }

    /// <summary>
    /// Gets no reply. Each successful settle adds one holder, so each needs its own call.
    /// </summary>
    public class UnsettleBundleCall : MessageBase
    {
        public string BundleName = "";
    }
}
