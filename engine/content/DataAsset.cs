namespace Engine;

/// <summary>A record of settings in a file of its own; the root element of the XML is the class name.</summary>
public abstract class DataAsset : EngineObject;
