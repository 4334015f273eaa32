using System.Collections;

namespace Vellicor.Game;

/// <summary>During a run over several floors: what it has brought so far, and who waits on this floor.</summary>
sealed class FloorRunDisplay : SingletonMono_Destroyable<FloorRunDisplay>
{
    const float CountTime = 1f, IconSize = 30f, FaceSize = 46f;

    static readonly Rect gainBox = new(280f, 130f, 160f, 38f), opponentBox = new(448f, 130f, 200f, 56f);

    Sprite icon = null!, face = null!;    // bound by Build
    Label amount = null!, nickname = null!;
    SceneObject opponent = null!;
    long shown;
    Routine? counting;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(FloorRunDisplay), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = -1 };
        FloorRunDisplay screen = root.AddComponent<FloorRunDisplay>();
        SceneObject gain = Kit.Container(root, "gain", gainBox);
        Kit.NineSlice(gain, new Rect(0f, 0f, gainBox.Width, gainBox.Height), "counter");
        screen.icon = Kit.Icon(gain, new Rect(10f, 4f, IconSize, IconSize), "");
        screen.amount = Kit.Label(gain, new Rect(44f, 0f, gainBox.Width - 58f, gainBox.Height - 2f), "", Theme.Amount with { Size = 20f }, TextAlign.Right);
        KitButton opponent = KitButton.Build(root, opponentBox, "button HUD", ShowOpponentProfile);
        screen.opponent = opponent.Object;
        screen.face = Kit.Icon(opponent.Content, new Rect(5f, 5f, FaceSize, FaceSize), new Atlas("UserPortraitIcon"), "");
        screen.nickname = Kit.Label(opponent.Content, new Rect(FaceSize + 14f, 0f, opponentBox.Width - FaceSize - 24f, opponentBox.Height - 2f), "", Theme.Value);
        screen.nickname.HasMarkup = false;
        return root;
    }

    /// <param name="sprite">What is counted. Nothing has been gained yet.</param>
    public static void Show(Atlas? atlas, string sprite)
    {
        Instance.Object.SetActive(true);
        Instance.opponent.SetActive(false);
        Instance.icon.SetPicture(atlas, sprite);
        Instance.Write(0);
    }

    public static void Hide() => Instance.Object.SetActive(false);

    public static void ShowOpponent(UserData user)
    {
        Instance.opponent.SetActive(true);
        Instance.face.SpriteName = user.GetPortrait();
        Instance.nickname.Text = user.GetNickName();
    }

    /// <summary>The team that is being fought, not the one that the player has now.</summary>
    static void ShowOpponentProfile()
    {
        SoundManager.PlayButtonClick();
        UserData user = DataManager.Instance.otherUserData!;
        MessageBoxManager.Instance.Show(null, eMessageBoxType.ShowUserInfo, user.GetUserNo(), user.userSaveData.server, eUserInfoType.Normal, true);
    }

    /// <summary>Counts up to a new amount.</summary>
    public static void CountUpTo(long amount)
    {
        Instance.counting?.Stop();
        Instance.counting = Instance.StartRoutine(Instance.coCount(amount));
    }

    IEnumerator coCount(long goal)
    {
        long before = shown;
        for (float time = 0f; time < CountTime; time += FrameTime)
        {
            Write(before + Util.ToLong((goal - before) * Easings.InOut(time / CountTime)));
            yield return null;
        }
        Write(goal);
    }

    void Write(long amount)
    {
        shown = amount;
        this.amount.Text = amount.ToNumberFormat();
    }
}
