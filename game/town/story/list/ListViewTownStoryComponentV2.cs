using System.Collections;

namespace Varnok;

/// <summary>What a row of the town's to-do list shows: a quest, the advert, or that the whole story is told.</summary>
public class ListViewTownStoryDescriptionV2 : StoryListEntry
{
    public QuestType QuestType;
    public bool IsCompleteItem;

    /// <summary>The character who asks for the quest.</summary>
    public string ClientId = "";
}

/// <summary>A row of the town's to-do list.</summary>
public class ListViewTownStoryComponentV2 : StoryListItem<ListViewTownStoryDescriptionV2>
{
    /// <summary>The lesson about the advert: until the player has asked for one, an arrow points there.</summary>
    public const string STORY_AD = "STORY_AD";

    const string CLIENT_IMAGE_PATH = "UI/Icons/", CLIENT_IMAGE_PREFIX = "todo_thumb_";
    const float SHAKE_DURATION = 0.7f, SHAKE_DEGREES = 1.2f, SHAKE_SWINGS = 2.5f;

    public RectTransform CompleteLayout = null!;

    /// <summary>Each of these has a child for every kind of quest.</summary>
    public RectTransform Icon = null!, Badge = null!;

    public RectTransform RewardBg1 = null!, RewardBg2 = null!;
    public Image CheckImage = null!, ClientImage = null!;

    Chore? thumbnailChore;
    Tween? shake;

    public override void SetData(ListViewTownStoryDescriptionV2 data)
    {
        base.SetData(data);
        CompleteLayout.SetActive(data.IsCompleteItem);
        AdLayout.SetChildActiveByName("ArrowAnchor", !Tutorial.IsCleared(STORY_AD));
        if (QuestId.Length > 0) SetQuestComponent(data);
    }

    public override void MovedToCache()
    {
        thumbnailChore.SafeCancel();
        shake?.Kill();
        Transform.LocalEuler = Vector3.Zero;
    }

    /// <summary>Shows a tick in place of the button, or the button again.</summary>
    public void ShowTick(bool isTicked)
    {
        CheckImage.SetActive(isTicked);
        QuestLayout.SetChildActiveByName("Done", isTicked);
        StartButton.SetActive(!isTicked);
    }

    public void PlayShakeAnimation()
    {
        shake?.Kill();
        shake = Tween.Run(0, 1, SHAKE_DURATION, ease: null,
            rate => Transform.LocalEuler = new(0, 0, SHAKE_DEGREES * (1 - rate) * MathF.Sin(rate * SHAKE_SWINGS * MathF.Tau)));
    }

    public void ClearAdTutorial()
    {
        AdLayout.SetChildActiveByName("ArrowAnchor", active: false);
        Tutorial.AddCleared(STORY_AD);
    }

    protected override void OnDestroy()
    {
        thumbnailChore.SafeCancel();
        shake?.Kill();
    }

    /// <summary>Returns the costumes that the player can choose from in the quest's first cutscene.</summary>
    static List<CostumeItem> ClothesOf(string questId) =>
        StoryQuest.GetClearCutscenes(questId) is [var scene, ..]
        && TownCutsceneData.Load(scene)?.GetActionList().OfType<TownCutsceneRewardAction>().FirstOrDefault()?.RewardInfo is { } choice
            ? choice.GetRewardItems()
            : [];

    void SetQuestComponent(ListViewTownStoryDescriptionV2 data)
    {
        ShowTick(isTicked: false);
        foreach (var kinds in (ReadOnlySpan<RectTransform>)[Icon, Badge])
        {
            kinds.SetChildrenActive(false);
            kinds.SetChildActiveByName($"{data.QuestType}", active: true);
        }
        SetClientImage(data.ClientId);

        var clothes = data.QuestType is QuestType.Cosmetic or QuestType.Costume ? ClothesOf(QuestId) : [];
        var hasChoice = clothes.Count >= 2;
        RewardBg1.SetActive(hasChoice);
        RewardBg2.SetActive(hasChoice);
        thumbnailChore.SafeCancel();
        if (hasChoice) thumbnailChore = Chore.Execute(AddRewardImage, clothes);
    }

    IEnumerator AddRewardImage(List<CostumeItem> clothes)
    {
        Image[] images = [RewardBg1.FindChildByName<Image>("rewardImage")!, RewardBg2.FindChildByName<Image>("rewardImage")!];
        foreach (var image in images) image.SetActive(false);
        foreach (var (image, item) in images.Zip(clothes)) yield return CostumeThumbnailModule.ShowOn(image, item);
    }

    /// <summary>Shows who asks for the quest: in today's clothes, or in a drawn portrait if the character can't change clothes.</summary>
    void SetClientImage(string clientId)
    {
        ClientImage.SetActive(false);
        if (GameDB.CharacterTable.Find(clientId) is not { } client) return;
        var isDressed = (client.Specialty & CharacterSpecialty.Customizable) != 0;
        ClientImage.Sprite = isDressed
            ? WardrobeCanvasController.CharacterThumbnails.GetValueOrDefault(clientId)
            : Resources.Load<Sprite>(CLIENT_IMAGE_PATH + CLIENT_IMAGE_PREFIX + clientId);
        if (ClientImage.Sprite != null) ClientImage.SetActive(true);
        else EngineConsole.Warning($"의뢰인 캐릭터 썸네일 {(isDressed ? "RT " : "")}이미지를 찾을 수 없습니다. clientId={clientId}");
    }
}
