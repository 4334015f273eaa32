namespace Vellicor.Gallery;

/// <summary>How the guild's members line up.</summary>
static class FormationScenes
{
    [Scene("guild formation, defence")]
    static void Defence(SceneObject canvas)
    {
        StartWithArmy(members: 20);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.GuildBattleFormation);
    }

    [Scene("guild formation, a member chosen")]
    static void Choosing(SceneObject canvas)
    {
        StartWithArmy(members: 8);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.GuildBattleSearch, eGuildBattleSearchType.GuildBattle);
        SceneObject window = MessageBoxManager.Instance.GetCurrentMessageBoxObject()!;
        window.GetRequiredComponent<GuildBattleSearch>().Object.GetComponentsInChildren<KitButton>().First(button => button.Kind == "row").Button.Click();
    }

    [Scene("guild formation, for the dungeon, loading")]
    static void Loading(SceneObject canvas)
    {
        GuildScenes.StartWithGuild(members: 8);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.GuildBattleSearch, eGuildBattleSearchType.MaterialDungeon);
    }

    [Scene("guild formation, of a member")]
    static void OfMember(SceneObject canvas)
    {
        int[] members = StartWithArmy(members: 14);
        OneAnswer.Give(eServerAPIType.RequestGuildMemberFormation,
            new GuildMemberFormationInfoClass { position = new() { positionList = [.. members[5..], .. members[..5]] } });
        MessageBoxManager.Instance.Show(null, eMessageBoxType.GuildMemberBattleFormation, members[3]);
    }

    /// <summary>A guild whose members' teams are known.</summary>
    /// <returns>Their numbers, as they stand.</returns>
    public static int[] StartWithArmy(int members)
    {
        UserGuildData guild = GuildScenes.StartWithGuild(members);
        GuildUserInfo[] all = guild.GetGuildMemberList();
        int[] places = [.. all.Select(member => member.userNo), .. new int[GuildFormation.PositionCount - members]];
        ((iWWWResult)guild.army).OnResult(eServerAPIType.RequestGuildArmy, eServerResult.OK, new GuildArmyInfoClass
        {
            ally = [.. all.Skip(1).Select(Team)],
            guildDefaultDefencePosition = new() { positionList = places },
            position = new() { positionList = places },
        });
        return places[..members];
    }

    static SaveDataClass Team(GuildUserInfo member)
    {
        var user = new UserData();
        (user.userSaveData.no, user.userSaveData.nickName, user.userSaveData.portraitIndex) = (member.userNo, member.userNickName ?? "", member.portraitIndex);
        List<UserCharacterInfo> heroes = user.userCharacterData.GetCharacterList();
        UserCharacterInfo hero = heroes[member.index * 7 % heroes.Count];
        (hero.purchased, hero.allPosition, hero.level, hero.reinforceLevel) =
            (true, eUnitPosition.A, member.realMaxClearStage * 2, member.realMaxClearStage / 9);
        user.userSaveData.representationHeroIndex = (int)eUnitPosition.A;
        return new() { _userSaveData = user.userSaveData.ToJson(), _userCharacterData = user.userCharacterData.ToJson() };
    }
}
