namespace Quorin;

/// <summary>Holds one value of any type. A value type allocates only the first time that it is set.</summary>
public sealed class ValueDepot
{
    readonly Dictionary<Type, object> typeToBoxing = [];
    Type type = typeof(void);
    object? refValue;

    public void Set<T>(T value)
    {
        if (!typeof(T).IsValueType)
        {
            SetReference((object?)value);
            return;
        }
        if (typeToBoxing.TryGetValue(typeof(T), out var boxing))
            ((Boxing<T>)boxing).Value = value;
        else
            typeToBoxing.Add(typeof(T), new Boxing<T>(value));
        type = typeof(T);
    }

    /// <summary>The value of this type that was set last. For a value type, also when another type was set since.</summary>
    public T? Get<T>()
    {
        if (!typeof(T).IsValueType)
            return refValue is T reference ? reference : default;
        return typeToBoxing.TryGetValue(typeof(T), out var boxing)
            ? ((Boxing<T>)boxing).Value
            : throw new InvalidOperationException($"Type mismatch. Expected {typeof(T).FullName} but {type.FullName}");
    }

    public void SetReference(object? value)
    {
        refValue = value;
        type = value?.GetType() ?? typeof(void);
    }

    /// <summary>Sets the object and takes <typeparamref name="T"/> as its type, not the type that it was created with.</summary>
    public void SetReference<T>(T? value) where T : class
    {
        refValue = value;
        type = typeof(T);
    }

    public object? GetReference() => refValue;

    public T? GetReference<T>() where T : class => refValue as T;

    /// <summary>The type of the value set last; <c>void</c> when nothing or null was set.</summary>
    public Type GetCurrentType() => type;
}
