namespace Quorin;

/// <summary>Marks a class whose objects never change, so that deep copies can share them. Derived classes need their own mark.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ImmutableAttribute : Attribute;

/// <summary>Marks the field that holds the key of an item, for <see cref="KeyItemReplicator"/>. An item can have only one.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class KeyAttribute : Attribute;

/// <summary>Says that a field needs a deep copy. <see cref="KeyItemReplicator"/> only reports this: its copies are shallow.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class DeepCopyAttribute : Attribute;
