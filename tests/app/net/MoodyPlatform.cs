namespace Tessaly.Tests;

/// <summary>The publisher's platform with answers that a test can spoil. Creating one replaces the usual platform.</summary>
sealed class MoodyPlatform : Services.LocalPlatform
{
    public MoodyPlatform() : base(() => Application.PersistentFolder, () => Assert.Fail("The account is damaged.")) => Lusk.Platform = this;

    /// <summary>The error code with which all requests fail; 0 for none.</summary>
    public int Refusal { get; set; }

    /// <summary>Whether requests never get an answer.</summary>
    public bool IsSilent { get; set; }

    /// <summary>Changes each answer before it is sent.</summary>
    public Action<HvPResult>? Forge { get; set; }

    protected override void Answer<T>(Action<T> answer, Action<T>? fill = null)
    {
        if (IsSilent) return;
        if (Refusal != 0) answer(new T { ErrorCode = Refusal });
        else base.Answer(answer, fill + new Action<T>(result => Forge?.Invoke(result)));
    }
}
