/*
 * Describes the looks of many units as text, one row to a unit: a name, then the words for its
 * body, clothes and gear. A word such as "elf" stands for a whole row of LookPresets, while one
 * such as "hemmed" switches on a feature. Words with "=" give forms, colours or numbers, separated
 * by commas. For bodies on two legs, Humanoid fills in what a row leaves out, from race, torso,
 * hat and the items in the hands, so changing one of these words can also change colours or the
 * stance. Rows with "beast=" describe other creatures, with words of their own such as "main".
 */
namespace Vellicor.Art;

static partial class MonsterLooks
{
    /// <summary>
    /// The order of values after "=" matters: "mount=wolf,grey,,red" leaves its third place empty
    /// so that red stays fourth. A row needs "stance=" only where GetUsualStance would choose
    /// another: "near=anchor" is not among the heavy weapons and would give "slash", hence
    /// "stance=heavy". "near=sword far=staff" gives "staff", since the far item is tested before
    /// heavy weapons and blades. As an example of fallbacks, Deathbaron names metal=black but no
    /// gloves, trousers or boots: the bracers become darkened black, the hands keep the skeleton's
    /// skin colour, the trousers are dark and the boots iron.
    /// </summary>
    const string Adventurers = """
# Adventurers, townsfolk, monsters
Ancientberserk         dwarf hair=long,white paint=crimson torso=bare second=grey near=greataxe collar=white
Annalist               dwarf hair=short,white hat=wizard,brown torso=robe cloth=brown second=cream far=book,red stance=cast
Armouredtroll          troll torso=plate metal=iron hat=helm,iron near=club shield=spiked,umber
Battlemage             hair=swept,crimson torso=robe cloth=orange second=umber shoulder=round,steel near=sword far=staff,orange
Battlemagefemale       woman hair=long,yellow torso=dress cloth=blue second=gold shoulder=round,gold near=sword far=staff,cyan
Bloodwarrior           hair=mohawk,crimson skin=pale eyes=red paint=crimson torso=bare second=crimson near=greataxe,red
Bosavi                 hair=spiky,black skin=skin3 paint=white hat=leaves,red torso=bare second=orange near=spear shield=leaf,red
Boulderlobber          troll skin=grey hair=spiky,grey near=hammer,grey second=umber
Brawler                hair=short,red beard=full skin=skin2 torso=bare second=navy near=claw,brown far=claw,brown wide=1.2 thick=1.15
Brazierimp             race=goblin skin=orange horns=dark wings=bat,crimson hair=bald size=.78 torso=bare second=red far=fire stance=cast
Cactose                beast=cactus main=green second=pink
Caverunner             race=goblin skin=pale size=.84 hair=bald hat=lamp,bronze torso=rags cloth=tan near=pickaxe
Celestialfemale        woman hair=long,white eyes=gold hat=circlet gem=yellow wings=feather,cream torso=dress cloth=white second=gold near=sword,yellow
Citizen                hair=short,brown hat=straw,tan torso=tunic cloth=teal near=spade
Cockatrice             beast=cockatrice main=green second=yellow comb
Commander              hair=swept,black hat=legion,steel plume=blue torso=plate metal=steel trim=blue cape=blue near=sword shield=tower,blue
Cultistacolyte         race=shadow eyes=red hat=hood,crimson hemmed torso=robe cloth=crimson second=black near=dagger stance=cast
Deathbaron             skeleton eyes=magenta hat=crown,violet torso=plate metal=black trim=magenta cape=purple collar=white near=mace
Deathmarshal           skeleton eyes=lime hat=greathelm,black torso=plate metal=black trim=lime near=greatsword cape=forest
Decimator              hair=bald skin=skin2 scarred hat=band,crimson torso=plate metal=dark trim=crimson shoulder=spike wide=1.3 thick=1.25 near=greataxe
Delinquent             hair=spiky,magenta torso=vest cloth=black second=magenta trousers=navy near=club
Destroyer              hat=chaos,iron eyes=orange torso=plate metal=iron trim=orange shoulder=spike near=hammer wide=1.25
Dsword                 hair=short,white skin=pale torso=leather cloth=crimson second=black near=sword,red
Dswordmaster           hair=long,white skin=pale eyes=red torso=coat cloth=black second=crimson near=katana,red far=katana,red
Eldercactosewose       beast=cactus main=forest second=amber size=1.1
Elvishglavier          elf hair=long,orange hat=winged,teal torso=scales metal=teal near=glaive
Emperor                hair=long,black beard=full hat=crown torso=plate metal=gold trim=red shoulder=big cape=red hemmed collar=white near=greatsword,yellow
Flagbearer             hair=short,yellow hat=kettle torso=tunic cloth=blue far=flag,blue
Forager                beast=crab main=purple second=amber crowned size=1.12
Gargantuanclam         beast=clam main=teal size=1.24
Giantclam              beast=clam main=violet
Goblinking             goblin size=1.04 hair=bald wide=1.4 hat=crown torso=vest cloth=crimson second=purple cape=purple hemmed near=mace,gold
Goblinravager          goblin size=.95 torso=leather cloth=umber second=red mount=wolf,grey,,red near=spear
Gobocaravan            goblin hair=bald hat=turban,violet torso=tunic cloth=violet pack far=lantern,yellow near=dagger mount=camel,tan,,violet
Golem                  beast=golem main=grey second=cyan moss
Greateogre             ogre second=crimson
Greatogreold           ogre skin=skin3 hair=long,white beard=long second=umber near=hammer
Guardianew             hat=knight,bronze plume=green torso=plate metal=bronze trim=green near=spear shield=tower,green
Halberdierx            hair=short,black beard=moustache hat=feather,red gem=white torso=coat cloth=red second=yellow near=halberd
Humanbattleprincess    woman hair=pony,yellow hat=crown torso=plate cloth=pink metal=white trim=pink tabard cape=pink near=sword shield=kite,pink
Humanprincess          woman hair=hime,orange hat=crown torso=dress cloth=pink second=white near=wand,yellow
Huntressnewx           woman hair=braid,black skin=skin2 hat=furhat,umber torso=leather cloth=umber second=tan far=bow quiver
Icecrab                beast=crab main=sky second=white ice
Infantryman            hair=short,brown hat=helm torso=mail cloth=navy near=spear shield=kite,navy
Kobold                 kobold skin=orange crest=red torso=tunic cloth=brown near=pickaxe
Lieutenantnew          woman hair=bob,crimson hat=tricorn,blue torso=coat cloth=blue second=white near=rapier
Longswordsmanx         hair=long,umber torso=leather cloth=forest second=cream near=greatsword
Miner                  dwarf hair=short,black beard=full hat=lamp,yellow torso=apron cloth=grey second=umber near=pickaxe
Miniheavyinfantry      hat=greathelm,steel torso=plate metal=steel size=.82 wide=1.3 near=mace shield=tower,red
Minotaur               minotaur skin=brown second=red
Noble                  hair=long,yellow beard=moustache torso=coat cloth=purple second=cream collar=white cape=purple near=rapier
Noblerangersword       elf hair=pony,cream torso=leather cloth=navy second=gold near=sword quiver cape=navy short
Orcfighterx            orc torso=leather cloth=crimson second=umber near=axe shield=wood
Peon                   orc hair=bald torso=rags cloth=tan near=pickaxe size=.94
Pikemannew             hair=bob,orange hat=kettle,steel torso=plate metal=steel trim=green near=glaive
Pikemanx               hair=short,black beard=full hat=coif torso=mail cloth=crimson near=spear pack
Prime                  beast=golem main=bone second=amber size=1.08
Prowler                woman hat=hood,navy scarf=navy hair=short,black torso=leather cloth=navy second=grey near=claw far=claw
Razorbird              beast=bird main=crimson second=orange beak=dark
Regular                hair=short,yellow hat=helm torso=tunic cloth=green near=sword shield=round
Runeforger             dwarf hair=long,black torso=apron cloth=crimson second=umber near=hammer,violet far=fire
Runelord               dwarf hair=long,white hat=crown,cyan torso=plate metal=iron trim=cyan cape=blue near=hammer,cyan size=.92
Savageorcx             orc hair=long,crimson paint=white torso=bare second=crimson collar=umber near=cleaver far=cleaver
Scornfulwatcher        beast=eye main=crimson second=amber
Sentinel2              hat=legion,bronze plume=navy torso=scales metal=bronze near=spear shield=tower,navy
Shadowarchmage         race=shadow eyes=magenta hat=wizard,black torso=robe cloth=black second=purple far=crystal,magenta cape=purple
Siegeyeti              yeti cloth=cream skin=orange hat=bullhorns near=hammer
Signalman              hair=short,red hat=tricorn,red torso=coat cloth=cream second=red far=flag,yellow
Silverunicorn          beast=horse horned barded main=steel mane=violet metal=gold trim=violet
Soldiernewx            woman hair=short,black hat=helm torso=mail cloth=violet near=sword shield=kite,violet
Spearmannewx           hair=swept,orange hat=band,white torso=leather cloth=orange second=white near=spear
Stalker                race=shadow eyes=yellow hat=hood,forest torso=leather cloth=forest second=umber cape=umber near=sickle far=dagger
Swordsmanxx            hair=long,grey beard=full torso=plate metal=iron trim=red near=sword shield=round,red
Swordsmasterx          hair=pony,black skin=skin2 torso=tunic cloth=white second=navy near=katana
Sylphxx                fairy hair=long,cyan wings=fairy,cyan torso=dress cloth=cyan second=white near=wand,cyan hat=leaves,green
Thunderbird            beast=bird main=navy second=amber bolt
Tidal                  beast=water main=teal second=ice
Titaniumdrake          beast=wyvern main=steel second=ice wings=iron
Tracker                hair=short,umber beard=full hat=furhat,brown torso=leather cloth=brown second=forest near=axe pack
Trumpeter              hair=bob,yellow hat=feather,red torso=tunic cloth=red far=trumpet,gold near=dagger
Tyrserker              dwarf hair=spiky,yellow hat=horned,gold torso=bare second=violet near=hammer shoulder=spike
Tyrserker2             dwarf hair=spiky,black hat=horned,iron paint=white torso=bare second=black near=greataxe shoulder=spike
Unicorn                beast=horse horned main=white mane=pink
Uyanmak                yeti cloth=brown skin=cream near=bone
Vinebeast              beast=tree main=forest second=green dead
Warden2                elf hair=long,brown hat=antlers,brown torso=scales metal=forest near=spear shield=leaf,forest
Warmonger              orc hat=horned,dark torso=plate metal=dark trim=red near=flail shield=skull
Wesfolklady            woman hair=long,umber hat=headscarf,violet torso=dress cloth=violet second=tan near=dagger stance=slash
Whitetroll             troll skin=pale hair=spiky,white near=bone second=sky collar=white
Whitewhelp             beast=dragon main=white second=ice wings=sky size=.66
Wosearch               beast=tree main=brown second=forest blooming flower=yellow size=1.12
Xhuntern               hair=short,black beard=moustache hat=straw,brown torso=vest cloth=forest second=brown near=crossbow quiver
Xxcrab                 beast=crab main=red second=cream
Xxhunterfemale         woman hair=pony,orange hat=feather,brown gem=green torso=vest cloth=brown second=forest near=crossbow quiver
Youngcockatrice        beast=cockatrice main=orange second=cream comb size=.78
Slasher                drake skin=pink crest=purple torso=leather cloth=black second=pink near=sickle far=sickle wings=bat,magenta
Warden                 drake skin=grey crest=steel hat=helm,steel torso=plate metal=steel near=halberd wings=bat,grey
Whelp                  beast=dragon main=violet second=pink wings=magenta size=.66
Spider                 beast=spider main=dark second=red
Adept                  hair=short,black hat=hood,violet torso=robe cloth=violet second=black far=orb,violet stance=cast
Yeti                   yeti cloth=white skin=sky
Ogre                   ogre skin=goblin hair=mohawk,umber second=navy near=bone
Grunt                  orc hair=bald torso=bare shoulder=spike near=axe
Cuttlefish             beast=squid main=magenta second=pink
Zombie                 zombie hair=bald cloth=brown second=umber
Zombiewose             beast=tree main=rot second=dark dead eyes=lime
Soulless               zombie hair=short,dark cloth=navy second=dark near=sword stance=slash
Soullessdrake          beast=wyvern main=rot second=bone wings=dark
Soullessdwarf          dwarf race=rotten beard=long,grey torso=rags cloth=umber hat=kettle,bronze near=axe
Soullessgoblin         goblin skin=rot eyes=cyan hair=bald torso=rags cloth=dark near=club
Soullessmounted        zombie hat=helm,iron mount=horse,rot,dark,umber near=spear stance=thrust
Soullesssaurian        race=lizard skin=rot crest=dark torso=rags cloth=umber near=spear
Soullessswimmer        mer skin=fish crest=rot torso=rags cloth=dark near=anchor,iron stance=heavy
Soullesstroll          troll skin=rot hair=bald torso=rags cloth=dark near=bone
Soullesswose           beast=tree main=dark second=rot eyes=cyan
Giantrat               beast=rat main=brown second=tan size=.95
Peasant                hair=short,orange hat=straw,yellow torso=rags cloth=brown second=green near=sickle
Knight                 hat=knight plume=blue torso=plate metal=steel cloth=blue tabard near=sword shield=kite,blue
Mudcrawler             beast=slime main=bronze size=.8
Direwolf               beast=wolf main=iron second=cream
Direwolver             beast=wolf main=umber second=tan size=1.12
""";
}
