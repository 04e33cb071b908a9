namespace Engine;

/// <summary>Settings that lie in an XML file of their own, whose root element is the class name.</summary>
public abstract class DataAsset : EngineObject;
