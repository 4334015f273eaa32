namespace Vellicor.Game;

/// <summary>Checks and stores the player's nickname and portrait.</summary>
static class NicknameAndPortrait
{
    /// <summary>The number of portraits from which players can choose. They are numbered from 1 on.</summary>
    public const int PortraitCount = 52;

    /// <summary>The font size at which a nickname is measured.</summary>
    const float PrintSize = 20f;

    /// <summary>The smallest width of a nickname at the size <see cref="PrintSize"/>. Two Korean letters are wide enough.</summary>
    const float MinWidth = 29f;

    /// <summary>The largest width of a nickname at the size <see cref="PrintSize"/>. Six Korean letters still fit.</summary>
    const float MaxWidth = 114f;

    /// <summary>Returns whether the text in the field can be used as a nickname. If it can't, a message tells the player why.</summary>
    public static bool TryAccept(InputField input, out string nickname)
    {
        if (!TextInputRules.TryAccept(input, out nickname))
            return false;
        return TextInputRules.RequireWidth(input, nickname, PrintSize, MinWidth, MaxWidth,
            "닉네임이 너무 짧습니다.", "닉네임이 너무 깁니다. 여기까지만 입력할 수 있습니다: {0}");
    }

    /// <summary>Changes the nickname and saves the game at once, because other players see the name.</summary>
    public static void Set(string nickname)
    {
        DataManager.Instance.userData.userSaveData.nickName = nickname;
        DataManager.Instance.userData.userGuildData.SetOwnNickname(nickname);
        WorldMap.Instance.UpdateOwnNameAndPortrait();
        DataManager.Instance.SaveNow();
        Util.SaveAccountNickname(nickname);
    }

    /// <param name="selectedPortrait">The number of the new portrait. With 0 the player keeps the current one.</param>
    public static void SetPortrait(int selectedPortrait)
    {
        UserSaveData player = DataManager.Instance.userData.userSaveData;
        bool hasValidPortrait = player.portraitIndex is > 0 and <= PortraitCount;
        bool hasSelectedPortrait = selectedPortrait > 0;
        if (hasSelectedPortrait)
            player.portraitIndex = selectedPortrait;
        else if (!hasValidPortrait)
            player.portraitIndex = 1;
        AssetUI.Instance.UpdatePortrait();
        WorldMap.Instance.UpdateOwnNameAndPortrait();
    }

    public static IconPicker AddPortraits(Body body, float height) =>
        IconPicker.Build(body, height, new Atlas("UserPortraitIcon"), PortraitCount, Util.GetPortrait);

    /// <summary>Selects the player's current portrait in the list. For players who haven't chosen a portrait, this is the first one.</summary>
    public static void ShowPortrait(IconPicker picker)
    {
        picker.SelectedNumber = Math.Max(1, DataManager.Instance.userData.GetPortraitIndex());
        picker.ShowSelected();
    }
}
