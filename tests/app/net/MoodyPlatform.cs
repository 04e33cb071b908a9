namespace Tessaly.Tests;

/// <summary>The publisher's platform on a bad day. Making one puts it in the usual one's place.</summary>
sealed class MoodyPlatform : Services.LocalPlatform
{
    public MoodyPlatform() : base(() => Application.PersistentFolder, () => Assert.Fail("The account is damaged.")) => Lusk.Platform = this;

    /// <summary>The code with which it turns everybody away.</summary>
    public int Refusal { get; set; }

    /// <summary>It lets nobody in, and does not say so.</summary>
    public bool IsSilent { get; set; }

    /// <summary>Changes each answer on its way out.</summary>
    public Action<HvPResult>? Forge { get; set; }

    protected override void Answer<T>(Action<T> answer, Action<T>? fill = null)
    {
        if (IsSilent) return;
        if (Refusal != 0) answer(new T { ErrorCode = Refusal });
        else base.Answer(answer, fill + new Action<T>(result => Forge?.Invoke(result)));
    }
}
