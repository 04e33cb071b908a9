namespace Quorin;

/// <summary>Instances never change, so that deep copies share them. A derived class needs the mark again.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ImmutableAttribute : Attribute;

/// <summary>The one field that holds an item's key, for <see cref="KeyItemReplicator"/>.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class KeyAttribute : Attribute;

/// <summary>The field's value calls for a deep copy. <see cref="KeyItemReplicator"/> only notes the mark; its copies stay shallow.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class DeepCopyAttribute : Attribute;
