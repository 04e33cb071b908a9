namespace Varnok;

/// <summary>One of the two places for a running offer, with all that the save remembers about it.</summary>
sealed class OfferSlot(bool isLimited)
{
    const int POP_UP_HOURS = 22;

    public bool IsLimited => isLimited;

    /// <summary>The id of the running offer; empty while the slot is free.</summary>
    public ref string? Id => ref isLimited ? ref BasicStorage.LastLimitedOfferId : ref BasicStorage.LastSpecialOfferId;
    public ref DateTime StartTime => ref isLimited ? ref BasicStorage.LastLimitedOfferTime : ref BasicStorage.LastSpecialOfferTime;
    public DateTime EndTime => StartTime + Duration;
    public bool IsTaken => !string.IsNullOrEmpty(Id);
    public bool IsPopUpDue => PopUpTime.AddHours(POP_UP_HOURS) < OfferClock.Now;

    ref TimeSpan Duration => ref isLimited ? ref BasicStorage.LastLimitedOfferDuration : ref BasicStorage.LastSpecialOfferDuration;
    ref DateTime PopUpTime => ref isLimited ? ref BasicStorage.LastAutoPopLimitedOfferDate : ref BasicStorage.LastAutoPopSpecialOfferDate;
    ref DateTime NextTime => ref isLimited ? ref BasicStorage.NextLimitedOfferTime : ref BasicStorage.NextSpecialOfferTime;

    /// <summary>Begins an offer in this slot. Its dialog may open at once.</summary>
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

    /// <summary>Ends the offer. Saves at once, so that an offer which was bought doesn't come back when the game is killed.</summary>
    public void Free()
    {
        Id = "";
        StorageModule.SaveNow<StashStorage>();
        StorageModule.SaveNow<BasicStorage>();
    }

    /// <summary>Ends the offer and acts as if it had begun a week ago, so that the next one can begin at once.</summary>
    public void Forget()
    {
        Duration = TimeSpan.Zero;
        StartTime = PopUpTime = NextTime = OfferClock.Now.AddDays(-7);
        Free();
    }
}
