namespace Varnok;

/// <summary>One of the two places for a running offer, as it lies in the basic save.</summary>
sealed class OfferSlot(bool isLimited)
{
    const int POP_UP_HOURS = 22;

    public bool IsLimited => isLimited;

    /// <summary>Empty while the slot is free.</summary>
    public ref string? Id => ref isLimited ? ref BasicStorage.LastLimitedOfferId : ref BasicStorage.LastSpecialOfferId;
    public ref DateTime StartTime => ref isLimited ? ref BasicStorage.LastLimitedOfferTime : ref BasicStorage.LastSpecialOfferTime;
    public DateTime EndTime => StartTime + Duration;
    public bool IsTaken => !string.IsNullOrEmpty(Id);
    public bool IsPopUpDue => PopUpTime.AddHours(POP_UP_HOURS) < OfferClock.Now;

    ref TimeSpan Duration => ref isLimited ? ref BasicStorage.LastLimitedOfferDuration : ref BasicStorage.LastSpecialOfferDuration;
    ref DateTime PopUpTime => ref isLimited ? ref BasicStorage.LastAutoPopLimitedOfferDate : ref BasicStorage.LastAutoPopSpecialOfferDate;
    ref DateTime NextTime => ref isLimited ? ref BasicStorage.NextLimitedOfferTime : ref BasicStorage.NextSpecialOfferTime;

    /// <summary>The first pop-up is due at once.</summary>
    public void Take(string id, TimeSpan duration)
    {
        Id = id;
        Duration = duration;
        StartTime = OfferClock.Now;
        PopUpTime = StartTime.AddDays(-1);
        NextTime = StartTime.AddDays(3);
        StorageModule.Save<BasicStorage>();
    }

    public void NotePopUp()
    {
        PopUpTime = OfferClock.Now;
        StorageModule.Save<BasicStorage>();
    }

    /// <summary>Saves at once, and the stash too: an offer that was bought must not come back after a kill.</summary>
    public void Free()
    {
        Id = "";
        StorageModule.SaveNow<StashStorage>();
        StorageModule.SaveNow<BasicStorage>();
    }

    /// <summary>As if the last offer had been a week ago.</summary>
    public void Forget()
    {
        Duration = TimeSpan.Zero;
        StartTime = PopUpTime = NextTime = OfferClock.Now.AddDays(-7);
        Free();
    }
}
