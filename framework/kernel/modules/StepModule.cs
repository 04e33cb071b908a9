namespace Quorin;

/// <summary>A module that goes through three steps, each until its update returns true, and then unregisters itself.</summary>
public class StepModule : IModule, ILiving
{
    public enum Step { Unregistered, PreStep, PeriStep, PostStep }

    public Step CurrentStep { get; private set; }
    public int LifeNumber { get; internal set; }

    public virtual void OnRegistered() { }
    public virtual void OnUnregistering() { }
    public virtual void PreStep_Enter() { }
    public virtual bool PreStep_Update() => true;
    public virtual void PreStep_Exit() { }
    public virtual void PeriStep_Enter() { }
    public virtual bool PeriStep_Update() => true;
    public virtual void PeriStep_Exit() { }
    public virtual void PostStep_Enter() { }
    public virtual bool PostStep_Update() => true;
    public virtual void PostStep_Exit() { }

    void IModule.FixedUpdate() { }
    void IModule.LastUpdate() { }

    /// <summary>Runs the current step. A step that is done at once is followed by the next one in the same frame.</summary>
    void IModule.Update()
    {
        if (CurrentStep == Step.Unregistered)
        {
            CurrentStep = Step.PreStep;
            PreStep_Enter();
        }
        if (CurrentStep == Step.PreStep)
        {
            if (!PreStep_Update()) return;
            PreStep_Exit();
            CurrentStep = Step.PeriStep;
            PeriStep_Enter();
        }
        if (CurrentStep == Step.PeriStep)
        {
            if (!PeriStep_Update()) return;
            PeriStep_Exit();
            CurrentStep = Step.PostStep;
            PostStep_Enter();
        }
        if (!PostStep_Update()) return;
        PostStep_Exit();
        CurrentStep = Step.Unregistered;
        GameSystem.UnregisterModule(this);
    }
}
