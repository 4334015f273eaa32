namespace Vellicor.Gallery;

/// <summary>The windows in which the guild's members are put into a formation.</summary>
static class FormationScenes
{
    /// <summary>The formation that defends the guild while other guilds attack it.</summary>
    [Scene("guild formation, defence")]
    static void DefenceFormation(SceneObject canvas)
    {
        StartWithArmy(members: 20);
        WindowManager.Instance.Show(null, eWindowType.GuildBattleFormation);
    }

    [Scene("guild formation, a member chosen")]
    static void ChosenMember(SceneObject canvas)
    {
        StartWithArmy(members: 8);
        WindowManager.Instance.Show(null, eWindowType.GuildBattleSearch, eGuildBattleSearchType.GuildBattle);
        KitButton rowOfFirstMember = TopWindow.Object.GetComponentsInChildren<KitButton>().First(button => button.BackgroundName == "row");
        rowOfFirstMember.Button.Click();
    }

    /// <summary>The formation for the material dungeon, before the members' heroes are loaded.</summary>
    [Scene("guild formation, for the dungeon, loading")]
    static void LoadingFormation(SceneObject canvas)
    {
        GuildScenes.StartWithGuild(members: 8);
        WindowManager.Instance.Show(null, eWindowType.GuildBattleSearch, eGuildBattleSearchType.MaterialDungeon);
    }

    /// <summary>The formation with which another member of the guild attacks.</summary>
    [Scene("guild formation, of a member")]
    static void FormationOfMember(SceneObject canvas)
    {
        int[] userNos = StartWithArmy(members: 14);
        int[] formation = [.. userNos[5..], .. userNos[..5]];
        var answer = new GuildMemberFormationInfoClass { position = new() { positionList = formation } };
        OneAnswer.Give(eServerAPIType.RequestGuildMemberFormation, answer);
        WindowManager.Instance.Show(null, eWindowType.GuildMemberBattleFormation, userNos[3]);
    }

    /// <summary>Starts the game with a player who leads a guild, and whose members' heroes are loaded.</summary>
    /// <returns>The user numbers of the members, the player first. They stand in the formation in this order.</returns>
    public static int[] StartWithArmy(int members)
    {
        UserGuildData guild = GuildScenes.StartWithGuild(members);
        GuildUserInfo[] allMembers = guild.GetGuildMemberList();
        int[] userNos = [.. allMembers.Select(member => member.userNo)];
        int[] formation = [.. userNos, .. new int[GuildFormation.PositionCount - members]];
        guild.army.OnResult(eServerAPIType.RequestGuildArmy, eServerResult.OK, new GuildArmyInfoClass
        {
            ally = [.. allMembers.Skip(1).Select(CreateSave)],
            guildDefaultDefencePosition = new() { positionList = formation },
            position = new() { positionList = formation },
        });
        return userNos;
    }

    /// <summary>Creates the save of a member with one hero.</summary>
    static SaveDataClass CreateSave(GuildUserInfo member)
    {
        var user = new UserData();
        user.userSaveData.no = member.userNo;
        user.userSaveData.nickName = member.userNickName ?? "";
        user.userSaveData.portraitIndex = member.portraitIndex;
        user.userSaveData.representationHeroIndex = (int)eUnitPosition.A;

        List<Hero> heroes = user.heroData.GetHeroList();
        Hero hero = heroes[member.index * 7 % heroes.Count];
        hero.purchased = true;
        hero.allPosition = eUnitPosition.A;
        hero.level = member.realMaxClearStage * 2;
        hero.reinforceLevel = member.realMaxClearStage / 9;
        return new() { _userSaveData = user.userSaveData.ToJson(), _userCharacterData = user.heroData.ToJson() };
    }
}
