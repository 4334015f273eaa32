namespace Vellicor.Game;

/// <summary>What the player is called, and the face that goes with it.</summary>
static class Nickname
{
    public const int Portraits = 52;

    /// <summary>The font size at which a nickname is measured.</summary>
    const float PrintSize = 20f;

    /// <summary>The printed width that a nickname must have: room for two to six Korean letters.</summary>
    const float MinWidth = 29f, MaxWidth = 114f;

    public static bool TryAccept(InputField input, out string nickname) => TextInputRules.TryAccept(input, out nickname)
        && TextInputRules.TryAcceptWidth(input, nickname, PrintSize, MinWidth, MaxWidth, "닉네임이 너무 짧습니다.", "닉네임이 너무 깁니다. 여기까지만 가능합니다: {0}");

    /// <summary>Saved at once: others know the player by it.</summary>
    public static void Set(string nickname)
    {
        DataManager.Instance.userData.userSaveData.nickName = nickname;
        DataManager.Instance.userData.userGuildData.SetOwnNickname(nickname);
        WorldMap.Instance.UpdatePlayerMarker();
        DataManager.Instance.SaveNow();
        Util.SaveAccountNickname(nickname);
    }

    /// <param name="picked">0 for none: the player keeps the present one.</param>
    public static void SetPortrait(int picked)
    {
        UserSaveData player = DataManager.Instance.userData.userSaveData;
        player.portraitIndex = picked > 0 ? picked : player.portraitIndex is > 0 and <= Portraits ? player.portraitIndex : 1;
        AssetUI.Instance.UpdatePortrait();
        WorldMap.Instance.UpdatePlayerMarker();
    }

    public static IconPicker AddPortraits(Body body, float height) =>
        IconPicker.Build(body, height, new Atlas("UserPortraitIcon"), Portraits, Util.GetPortrait);

    /// <summary>The player's present face is chosen.</summary>
    public static void ShowPortrait(IconPicker picker)
    {
        picker.SelectedIndex = Math.Max(1, DataManager.Instance.userData.GetPortraitIndex());    // who hasn't chosen one has the first
        picker.ShowSelected();
    }
}
