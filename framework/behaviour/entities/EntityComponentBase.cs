namespace Quorin;

/// <summary>
/// An entity that belongs to an <see cref="EntityBody"/>. If it joins after the body's set-up, it is linked: its members marked with
/// <see cref="ComponentAttribute"/> get the body's other components.
/// </summary>
public abstract class EntityComponentBase : EntityBase, IResettableEntity
{
    public EntityBody? Body { get; internal set; }
    public bool IsAttached => Body != null;

    /// <summary>Sets the component up. Only its body may call this.</summary>
    public bool Setup()
    {
        if (!IsAttached) throw new InvalidOperationException("EntityComponentBase.Setup() should not be invoked directly.");
        BeginAnew(nameof(Setup));
        return CompleteSetup(this, static component => component.OnSetup());
    }

    public void ComponentLinked() => OnComponentLinked();

    public T? GetComponent<T>() where T : EntityComponentBase => Body!.GetComponent<T>();
    public T? FindComponent<T>() where T : class => Body!.FindComponent<T>();

    protected abstract bool OnSetup();
    protected virtual void OnComponentLinked() { }
    protected override void OnCleanup() => Body = null;
}
