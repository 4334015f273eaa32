using System.Collections;

namespace Vellicor.Game;

/// <summary>Shows, during a run through a dungeon with several floors, what the player has gained so far and the opponent on the present floor.</summary>
sealed class FloorRunDisplay : SingletonComponent<FloorRunDisplay>
{
    /// <summary>Seconds that the counter takes to reach a new amount.</summary>
    const float CountDuration = 1f;

    const float IconSize = 30f, IconLeft = 10f, IconTop = 4f, AmountLeftMargin = 44f, AmountRightMargin = 14f;
    const float PortraitSize = 46f, PortraitMargin = 5f, NicknameLeftMargin = PortraitSize + 14f, NicknameRightMargin = 10f;

    /// <summary>The height of the lower edge of the counter's and the button's background. Texts are centred in the area above this edge.</summary>
    const float LowerEdgeHeight = 2f;

    static readonly Rect counterBox = new(280f, 130f, 160f, 38f);
    static readonly Rect opponentBox = new(448f, 130f, 200f, 56f);

    // Build sets these fields.
    Sprite gainIcon = null!;
    Label amountLabel = null!;
    SceneObject opponentButton = null!;
    Sprite portrait = null!;
    Label nicknameLabel = null!;

    long shownAmount;
    Routine? counting;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(FloorRunDisplay), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = -1 };
        FloorRunDisplay display = root.AddComponent<FloorRunDisplay>();
        display.BuildCounter(root);
        display.BuildOpponent(root);
        return root;
    }

    void BuildCounter(SceneObject root)
    {
        SceneObject counter = Kit.Container(root, "gain", counterBox);
        Kit.NineSlice(counter, new Rect(0f, 0f, counterBox.Width, counterBox.Height), "counter");
        gainIcon = Kit.Icon(counter, new Rect(IconLeft, IconTop, IconSize, IconSize), "");
        var amountBox = new Rect(AmountLeftMargin, 0f, counterBox.Width - AmountLeftMargin - AmountRightMargin, counterBox.Height - LowerEdgeHeight);
        amountLabel = Kit.Label(counter, amountBox, "", Theme.Amount with { Size = 20f }, TextAlign.Right);
    }

    void BuildOpponent(SceneObject root)
    {
        KitButton button = KitButton.Build(root, opponentBox, "button HUD", ShowOpponentProfile);
        opponentButton = button.Object;
        portrait = Kit.Icon(button.Face, new Rect(PortraitMargin, PortraitMargin, PortraitSize, PortraitSize), new Atlas("UserPortraitIcon"), "");
        var nicknameBox = new Rect(NicknameLeftMargin, 0f, opponentBox.Width - NicknameLeftMargin - NicknameRightMargin, opponentBox.Height - LowerEdgeHeight);
        nicknameLabel = Kit.Label(button.Face, nicknameBox, "", Theme.Value);
        nicknameLabel.HasMarkup = false;
    }

    /// <summary>Shows the counter with the amount 0.</summary>
    /// <param name="sprite">The picture of what the run brings: gold or boxes.</param>
    public static void ShowCounter(Atlas? atlas, string sprite)
    {
        Instance.Object.SetActive(true);
        Instance.opponentButton.SetActive(false);
        Instance.gainIcon.SetPicture(atlas, sprite);
        Instance.SetAmount(0);
    }

    public static void Hide() => Instance.Object.SetActive(false);

    public static void ShowOpponent(UserData user)
    {
        Instance.opponentButton.SetActive(true);
        Instance.portrait.SpriteName = user.GetPortrait();
        Instance.nicknameLabel.Text = user.GetNickName();
    }

    /// <summary>Shows the opponent's profile with the heroes that are being fought, which may differ from those that the opponent has by now.</summary>
    static void ShowOpponentProfile()
    {
        SoundManager.PlayButtonClick();
        UserData user = DataManager.Instance.otherUserData!;
        const bool showsTeamOfLastBattle = true;
        WindowManager.Instance.Show(null, eWindowType.PlayerProfile, user.GetUserNo(), user.userSaveData.server, eUserInfoType.Normal, showsTeamOfLastBattle);
    }

    public static void CountUpTo(long amount)
    {
        Instance.counting?.Stop();
        Instance.counting = Instance.StartRoutine(Instance.coCountUpTo(amount));
    }

    IEnumerator coCountUpTo(long finalAmount)
    {
        long firstAmount = shownAmount;
        for (float elapsed = 0f; elapsed < CountDuration; elapsed += FrameTime)
        {
            float progress = Easings.InOut(elapsed / CountDuration);
            SetAmount(firstAmount + Util.ToLong((finalAmount - firstAmount) * progress));
            yield return null;
        }
        SetAmount(finalAmount);
    }

    void SetAmount(long amount)
    {
        shownAmount = amount;
        amountLabel.Text = amount.ToNumberFormat();
    }
}
