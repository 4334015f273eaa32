/*
 * Holds the appearance of monsters as text, one row for each: a name, then words separated by
 * spaces that are either a plain feature or a key with comma-separated values. Nothing is computed
 * here; the blocks are constants that are joined into one table, so a row's block affects only its
 * place in the text. Drawing code asks a UnitLook for values by key, as Mount does for the form
 * and colours under "mount", and looks up a sketch by the form's name. A word in a row therefore
 * has to match the name used on the drawing side, letter for letter.
 */
namespace Vellicor.Art;

/// <summary>The looks of all monsters, in the notation of <see cref="UnitLook"/>.</summary>
static partial class MonsterLooks
{
    /// <summary>
    /// Joins the blocks at compile time, in this order. A raw string has no line break after its
    /// last row, so the explicit "\n" is needed between blocks: without it, the Siegetrooper row,
    /// which ends in "pack", would run straight into the first line of Adventurers, and both would
    /// be spoiled. A new block needs the same separator. Breaks inside a block are those of the
    /// source text, while these separators are bare line feeds, so a source saved with CRLF gives a
    /// table that mixes both. Lines starting with # are part of the string, not C# comments, and
    /// reach whoever reads the table.
    /// </summary>
    public const string Table = Peoples + "\n" + Adventurers + "\n" + BossesAndJobs;

    /// <summary>
    /// The order of values after a key matters. Chocobone's "mount=gryphon,bone,white,crimson"
    /// makes Mount.AddTo find the sketch "mount/gryphon", with bone as coat, white as wings and
    /// crimson as saddle blanket; dropping "white" would move crimson to the wings. The keys near
    /// and far stand for the side turned to us and the side turned away, as in Pose, so two blades
    /// need both. Rows with beast= give main, second and wings colours in place of clothes and
    /// hair. The closing quotes stand at the left margin because C# rejects rows indented less than
    /// they are.
    /// </summary>
    const string Peoples = """
# Assassins
Rogue                  hair=short,umber hat=hood,forest scarf=red torso=leather cloth=forest second=brown near=dagger far=dagger
Thief                  hair=spiky,brown hat=band,red patch torso=vest cloth=brown second=tan trousers=navy near=dagger pack
Duelist                hair=swept,black beard=moustache hat=tricorn,crimson torso=coat cloth=crimson second=black near=rapier
Assassin               hair=short,black hat=hood,crimson scarf=black torso=leather cloth=crimson second=black near=dagger far=dagger
Slayer                 hair=mohawk,crimson paint=red torso=leather cloth=umber second=red shoulder=spike near=cleaver far=cleaver
Mmninja                hat=mask,white torso=tunic cloth=white second=sky trousers=grey trim=sky near=katana far=dagger
Slitherblade           race=lizard skin=purple crest=magenta torso=scales metal=violet near=scimitar far=scimitar
Soverlord              race=lizard skin=teal crest=gold hat=crown torso=scales metal=gold cape=teal near=katana far=katana size=1.08
Dkiller                hat=hood,black eyes=red skin=pale torso=leather cloth=black second=dark cape=black near=sickle far=sickle
Dironwheel             dwarf beard=full,black hat=greathelm,iron torso=plate metal=iron shoulder=spike near=flail shield=spiked,iron
Dnightstalker          race=shadow eyes=violet hat=hood,purple torso=leather cloth=purple second=black cape=purple near=dagger far=dagger
# Dragons and the undead
Ancientdragon          beast=dragon main=red second=amber wings=crimson size=1.06
Youngdragon            beast=dragon main=green second=cream wings=orange size=.82
Golddragon             beast=dragon main=gold second=cream wings=orange
Chocobone              skeleton mount=gryphon,bone,white,crimson near=spear cloth=crimson hat=feather,crimson
Deathblade             skeleton eyes=lime near=katana far=katana cloth=black scarf=black
Deathknight            skeleton hat=horned,dark torso=plate metal=dark trim=bronze cape=crimson near=greataxe
Draug                  skeleton hat=horned,bronze beard=full,grey torso=leather cloth=umber second=iron near=axe shield=wood
Revenant               skeleton eyes=cyan hat=helm,iron torso=mail cloth=navy near=greatsword cape=navy
Skeleton               skeleton near=sword shield=wood cloth=crimson
# Drakes: winged lizard folk
Armageddon             drake skin=crimson crest=amber wings=bat,black torso=scales metal=dark trim=red near=greatsword,orange size=1.12
Blademaster            drake skin=red crest=yellow torso=leather cloth=navy second=gold near=katana far=katana
Burner                 drake skin=orange crest=red torso=vest cloth=umber far=torch wings=bat,orange stance=cast
Fighter                drake skin=green crest=orange torso=leather cloth=brown second=tan near=sword shield=scale wings=bat,green
Fire                   beast=fire main=orange second=yellow
Flameheart             beast=fire main=red second=amber size=1.1
Flare                  drake skin=amber crest=red torso=robe cloth=crimson second=amber far=staff,orange wings=bat,amber
Hurricane              drake skin=sky crest=white torso=scales metal=steel near=glaive wings=bat,sky
Inferno                drake skin=red crest=black torso=bare second=black far=fire near=fire wings=bat,crimson stance=cast size=1.1
Sky                    drake skin=cyan crest=blue torso=tunic cloth=white near=spear wings=bat,cyan
Spearman               drake skin=tan crest=green torso=leather cloth=forest second=tan near=spear shield=scale wings=bat,tan
Pillager               drake skin=lime crest=crimson torso=rags cloth=tan second=brown near=cleaver far=torch wings=bat,forest
Glider                 drake skin=teal crest=yellow torso=vest cloth=teal far=bow quiver wings=bat,yellow size=.94
Clasher                drake skin=bronze crest=black torso=plate metal=bronze hat=helm,bronze near=mace shield=spiked wings=bat,umber
Impaler                drake skin=violet crest=pink torso=leather cloth=purple second=dark near=lance wings=bat,purple
Rouser                 drake skin=yellow crest=red torso=tunic cloth=red far=flag,red wings=bat,orange
Enforcer               drake skin=navy crest=cyan torso=scales metal=iron near=hammer wings=bat,navy size=1.06
# Soldiers and dwarves
Warrior                hair=swept,umber beard=full torso=mail cloth=blue near=axe shield=round
Sergeant               hair=short,grey beard=moustache hat=tricorn,navy torso=coat cloth=navy second=red near=sword far=trumpet
Berserker              dwarf hair=spiky,red beard=long paint=blue torso=bare second=brown near=greataxe
Dragonguard            dwarf hair=short,umber hat=helm,gold torso=scales metal=green near=musket
Dwarvesfighter         dwarf hair=short,orange hat=horned torso=leather cloth=green second=tan near=axe shield=round,green
Guard                  dwarf hair=short,yellow beard=full hat=kettle torso=mail cloth=violet near=spear shield=tower,violet
Pathfinder             dwarf hair=short,black hat=hood,forest torso=tunic cloth=forest near=axe pack
Runesmith              dwarf hair=bald,orange torso=apron cloth=navy second=brown near=hammer,cyan
Scout                  dwarf hair=short,brown beard=full hat=feather,green torso=leather cloth=tan second=green near=dagger far=lantern,yellow
Sentinel               dwarf hair=short,grey hat=winged,steel torso=plate metal=steel cape=blue near=halberd
Stalwart               dwarf hair=short,umber hat=greathelm,bronze torso=plate metal=bronze near=mace shield=tower,forest
Ulfserker              dwarf hair=mohawk,orange paint=red collar=grey torso=bare second=crimson near=axe far=axe
Steelclad              dwarf hair=short,black hat=knight torso=plate metal=steel near=hammer plume=white
Thunderer              dwarf hair=short,orange beard=full hat=tricorn,umber torso=coat cloth=brown second=tan near=musket
Thunderguard           dwarf hair=short,grey hat=lamp,iron torso=plate metal=iron near=musket cape=navy
Elflord                elf hat=crown hair=long,cream torso=plate metal=gold trim=green cape=green hemmed near=sword shield=leaf,green
Elfmarshal             elf hair=long,black torso=scales metal=teal trim=gold cape=white near=glaive hat=circlet gem=cyan
Hero                   hair=spiky,yellow torso=plate cloth=blue metal=steel tabard cape=blue near=greatsword
General                hair=short,grey beard=full hat=legion,gold plume=red torso=plate metal=gold trim=red cape=red hemmed near=sword far=horn
Shocktrooper           hat=greathelm,dark eyes=red torso=plate metal=dark trim=crimson near=mace shield=spiked,crimson
Swordsman              hair=short,brown hat=coif torso=mail cloth=red near=sword
# Bandits
Bandit                 hair=spiky,black scarf=red hat=band,red torso=vest cloth=umber second=brown near=scimitar
Footpad                hair=short,umber hat=hood,brown torso=tunic cloth=brown near=club scarf=tan
Fugitive               hair=spiky,grey beard=full torso=rags cloth=grey second=dark near=sickle
Highwayman             hair=pony,black hat=tricorn,black scarf=crimson torso=coat cloth=black second=gold cape=black near=rapier far=lantern,yellow
Outlaw                 hair=swept,orange beard=full hat=headscarf,orange patch torso=vest cloth=forest second=orange far=bow quiver
Thug                   hair=bald patch beard=full,black torso=bare second=umber wide=1.25 thick=1.2 near=club
# Water folk, trolls, ghosts, trees
Mfighter               mer skin=violet crest=pink torso=vest cloth=white second=violet near=trident shield=round,white
Mwarrior               mer skin=fish crest=red torso=scales metal=blue near=glaive
Giantmudcrawler        beast=slime main=brown mud
Waterserpent           beast=serpent main=blue second=ice wings=cyan
Lobber                 troll hair=short,umber near=bomb second=brown
Tshaman                troll skin=violet hair=mohawk,white torso=bare collar=tan far=totem,cyan second=purple
Trollhero              troll skin=teal hair=mohawk,yellow torso=bare shoulder=spike near=greataxe cape=red second=red paint=white
Twarrior               troll hair=mohawk,orange near=club second=umber
Ghast                  ghost cloth=lime eyes=red hat=hood,forest near=sickle stance=cast
Ghost                  ghost cloth=pale eyes=cyan hat=hood,pale
Ghoul                  race=rotten skin=troll eyes=red hair=spiky,dark torso=rags cloth=dark second=umber near=claw far=claw stance=cast
Nightgaunt             race=shadow torso=ghost eyes=magenta horns=dark wings=bat,purple cloth=purple hat=hood,purple
Spectre                ghost cloth=ice eyes=blue hat=knight,steel near=sword,ice
Wraith                 ghost cloth=dark eyes=lime hat=hood,black far=lantern,lime stance=cast
Woseancient            beast=tree main=brown second=green blooming flower=pink size=1.08
Wose                   beast=tree main=brown second=lime
Nfighter               race=lizard skin=lime crest=violet torso=leather cloth=violet second=tan near=sword shield=scale
Myrmidon               race=lizard skin=green crest=yellow hat=legion,bronze plume=yellow torso=scales metal=bronze near=spear shield=round,crimson
Nwarrior               race=lizard skin=forest crest=orange torso=bare second=orange near=scimitar shield=spiked,orange
Ambusher               elf hair=spiky,orange torso=vest cloth=lime second=brown near=sickle far=dagger
Flanker                elf hair=pony,orange woman torso=tunic cloth=orange second=cream near=spear
Skirmisher             elf hair=spiky,cream torso=vest cloth=teal second=white near=scimitar shield=leaf,teal
Woseelder              beast=tree main=umber second=orange size=1.04
Royalwarrior           hair=short,yellow hat=winged,gold torso=plate metal=gold trim=blue near=sword shield=kite,blue
Royalguard             hat=knight,gold plume=violet torso=plate metal=gold trim=violet near=halberd cape=violet
Pikeman                hair=short,brown hat=kettle torso=leather cloth=blue second=cream near=spear
Marshal                hair=swept,grey beard=moustache torso=plate metal=steel shoulder=big cape=navy near=greatsword hat=feather,navy gem=white
Lieutenant             hair=pony,brown hat=helm torso=coat cloth=green second=gold near=sword plume=green
Javelineer             hair=short,black hat=band,white skin=skin2 torso=vest cloth=white second=brown near=spear shield=wood
Halberdier             hair=short,umber beard=full hat=coif torso=mail cloth=teal collar=tan near=halberd
Siegetrooper           hat=greathelm torso=plate metal=iron near=hammer pack
""";
}
