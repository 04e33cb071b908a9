namespace Quorin;

/// <summary>
/// An entity that belongs to an <see cref="EntityBody"/>. When it joins a body that is alive already, it is linked: its members marked
/// <see cref="ComponentAttribute"/> get the body's other components.
/// </summary>
public abstract class EntityComponentBase : EntityBase, IResettableEntity
{
    public EntityBody? Body { get; internal set; }
    public bool IsAttached => Body != null;

    /// <summary>Only for the body to call.</summary>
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
