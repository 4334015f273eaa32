/*
 * Holds the appearance of the opponents as text, one row for each: a name, then words that the
 * drawing code looks up by key. A row with beast= names a form for Beast, which then needs a
 * sketch and a face entry under that form; the other rows describe a body for Humanoid. What a row
 * leaves out is filled in by the fallbacks there, so most rows name only what sets a figure apart.
 * The text itself has no logic, and a misspelt key is not noticed by the compiler.
 */
namespace Vellicor.Art;

/// <summary>Everyone whom heroes fight; the words are those of <see cref="UnitLook"/>.</summary>
static class MonsterLooks
{
    /// <summary>
    /// Words are parted by spaces, values by commas, and lines starting with # are headings. Order
    /// within a value counts: hair, hat, wings, near, far and shield give the shape first and the
    /// colour second, while skin, cloth and metal give the colour at once. In
    /// mount=camel,tan,,violet the empty place keeps violet fourth. A word without = is a mark.
    /// Royalwarrior, for example, has near=sword and shield=kite,blue: with no stance named,
    /// StanceFor passes over bow, aim, thrust, staff, heavy and cast and gives shield, and
    /// hat=winged,gold colours the hat gold rather than as the metal.
    /// </summary>
    public const string Table = """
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
# Bosses
Dabaddon               demon skin=crimson horns=black hat=crown wings=bat,black torso=plate metal=black trim=red near=scythe size=1.14
Dabomination           yeti race=yeti cloth=rot skin=lime near=cleaver size=1.2
Dancient               beast=tree main=umber second=amber blooming flower=red size=1.16
Dancientcyclop         cyclops skin=skin2 second=umber near=bone size=1.24
Davatarearth           beast=golem main=bronze second=lime moss size=1.14
Dbabyyeti              yeti cloth=ice skin=blue size=.78
Dbarbarian             hair=long,yellow skin=skin2 collar=umber torso=bare second=umber wide=1.3 thick=1.3 near=greatsword
Dblackwidow            beast=spider main=black second=crimson size=1.16
Dbonepirate            skeleton hat=tricorn,black patch torso=coat cloth=crimson second=gold near=scimitar far=lantern,cyan
Dbrainwose             beast=tree main=violet second=pink eyes=cyan
Dbrave                 hair=braid,black skin=skin3 hat=leaves,white paint=red torso=vest cloth=tan second=red near=axe shield=round,orange
Dcalmknight            hat=greathelm,white torso=plate metal=white trim=sky cloth=sky tabard near=greatsword cape=sky
Dcarpetrider1          hair=short,black skin=skin3 beard=full hat=turban,cyan torso=vest cloth=violet second=white mount=carpet,red,gold,crimson near=scimitar
Dchampion              hat=legion,gold plume=white torso=plate metal=gold trim=crimson shoulder=big near=sword shield=sun,crimson cape=white
Dchaoswyvern           beast=wyvern main=purple second=black wings=crimson size=1.08
Dchimera               beast=chimera main=tan second=cream mane=orange wings=crimson size=1.1
Dcommander             orc hat=legion,dark plume=orange torso=plate metal=iron trim=orange cape=orange near=greatsword
Dcrow                  beast=bird main=black second=dark beak=grey size=1.1
Ddarkknight            hat=skullhelm,black eyes=violet torso=plate metal=black trim=violet cape=violet near=greatsword,violet
Ddeathbringer          race=shadow eyes=red torso=ghost cloth=black hat=hood,black near=scythe size=1.1
Ddeathlord             skeleton eyes=cyan hat=skullhelm,dark torso=plate metal=dark trim=cyan cape=navy near=greataxe,cyan size=1.1
Ddemondespot           demon skin=purple horns=bone torso=robe cloth=black second=magenta hat=crown far=skull,magenta wings=bat,purple size=1.1
Ddemonlord             demon skin=red horns=gold torso=plate metal=gold trim=black near=greatsword,orange wings=bat,crimson size=1.14
Ddemonoverlord         demon skin=dark horns=red eyes=red torso=scales metal=crimson near=flail shield=skull wings=bat,black size=1.18
Ddemonwarrior          demon skin=orange horns=umber torso=bare second=black near=greataxe wings=bat,orange size=1.06
Ddestroyer             beast=golem main=dark second=red size=1.2
Ddrakechancellor       drake skin=violet crest=gold torso=robe cloth=purple second=gold far=sunstaff,yellow wings=bat,violet hat=crown size=1.06
Ddrakenoble            drake skin=gold crest=crimson torso=coat cloth=crimson second=gold near=rapier wings=bat,gold
Deldervampire          vampire hair=long,white beard=moustache torso=coat cloth=black second=crimson wings=bat,dark near=rapier,red
Delementalearth        beast=golem main=umber second=orange size=1.06
Deyestalk              beast=eye main=purple second=lime
Dfoaphydra             beast=hydra main=sky second=white wings=blue
Dgoliath               cyclops skin=grey second=crimson near=hammer size=1.28
Dgorer                 beast=boar main=umber second=brown mane=black size=1.16
Dgrovigliofatale       beast=tree main=dark second=crimson eyes=red dead size=1.1
Dhero                  woman hair=long,crimson hat=winged,gold torso=plate metal=steel cloth=red tabard wings=feather,white near=spear shield=round,red
Dhorhami               race=lizard skin=cyan crest=white hat=crown torso=robe cloth=blue second=white far=trident,ice stance=staff
Dinfiltrator           goblin hat=mask,dark torso=leather cloth=dark second=lime near=dagger far=bomb
Dleopardrider          elf hair=pony,umber skin=skin3 hat=leaves,green torso=vest cloth=forest second=yellow mount=leopard,amber,cream,forest near=spear
Dlizardrider           kobold skin=lime crest=red torso=scales metal=bronze mount=lizard,teal,cream,crimson near=lance
Dmonster               yeti cloth=purple skin=lime size=1.2 near=club
Dofficer               hair=bob,black hat=tricorn,black torso=coat cloth=crimson second=white far=trumpet,gold near=sword
Dorcishwarbanner       orc hair=mohawk,red torso=leather cloth=red second=black far=flag,crimson shoulder=spike
Drhamikai              race=lizard skin=crimson crest=yellow hat=crown torso=robe cloth=red second=amber far=staff,orange
Dsatyrhero             satyr hair=long,orange hat=leaves,gold near=greatsword cloth=forest second=umber
Dseaorc                orc skin=fish hair=long,forest patch torso=vest cloth=navy second=teal near=anchor,iron stance=heavy
Dserf                  hair=spiky,umber scarred torso=rags cloth=grey near=spade far=torch
Dshapeshifter          beast=slime main=violet mud size=1.1
Dslasher               skeleton eyes=yellow hat=band,crimson near=cleaver far=cleaver cloth=umber
Dsnoutyrusher          goblin hat=horned,iron torso=bare second=umber mount=boar,brown,tan,umber near=lance
Dspook                 ghost cloth=white eyes=red hat=hood,white far=lantern,orange size=1.1 stance=cast
Dterroredeibigfoot     yeti cloth=umber skin=rot near=claw far=claw size=1.24
Dtriplehydra           beast=hydra main=green second=yellow wings=crimson size=1.08
Dtshaman               troll skin=forest hair=mohawk,crimson far=skull,lime second=crimson collar=bone paint=white
Dtusker                minotaur skin=iron second=navy torso=plate metal=bronze near=hammer
Dtyrserker             dwarf hair=spiky,white hat=horned,gold paint=blue torso=bare second=blue collar=white near=axe,cyan far=axe,cyan size=.96
Dundine                beast=water main=blue second=cyan
Dwatergod              mer skin=blue crest=gold beard=long,white hat=crown torso=scales metal=gold near=trident,yellow cape=teal size=1.14
Dwatersavage           mer skin=green crest=magenta paint=white torso=bare second=magenta near=bone shield=scale,magenta stance=shield
Dwyvern                beast=wyvern main=violet second=cream wings=magenta
Dyoungeyestalk         beast=eye main=teal second=pink size=.8
# Guards
Custodian              hair=short,grey beard=full hat=kettle,iron torso=mail cloth=brown near=mace far=lantern,yellow
Deathlord              skeleton eyes=red hat=chaos,black torso=plate metal=black trim=crimson near=sword,red shield=skull cape=crimson
Eliteprotector         hat=knight,steel plume=gold torso=plate metal=white trim=gold near=spear shield=sun,blue
Goldprotector          hat=knight,gold plume=red torso=plate metal=gold trim=crimson near=sword shield=tower,crimson
Guardn                 hair=short,brown beard=moustache hat=kettle,red torso=mail cloth=yellow second=red near=halberd
Heavyprotector         hat=greathelm,iron torso=plate metal=iron wide=1.3 thick=1.15 near=flail shield=tower,dark
King                   hair=long,umber beard=full hat=crown torso=robe cloth=blue second=white cape=red hemmed collar=white near=sword
Gallant                hair=swept,yellow torso=plate metal=steel cloth=violet tabard cape=violet near=rapier shield=kite,violet
Warriortt              race=lizard skin=lime crest=forest shell wide=1.2 thick=1.2 torso=vest cloth=umber second=brown near=axe shield=wood
Major                  race=lizard skin=crimson crest=gold hat=feather,crimson gem=white torso=plate cloth=crimson tabard near=sword shield=round
Dgiantporcupine        beast=porcupine main=brown second=cream mane=umber size=1.14
Dshocktrooper          orc hat=greathelm,iron torso=plate metal=iron trim=lime near=mace shield=spiked,forest
Dsilverporcupine       beast=porcupine main=iron second=white mane=grey
Dsmith                 hair=bald beard=full,black skin=skin2 torso=apron cloth=brown second=umber wide=1.25 thick=1.2 near=hammer
Dveteran               hair=long,grey patch scarred beard=full,grey hat=legion,bronze plume=crimson torso=plate metal=bronze near=sword shield=round,umber
Dxcommander            hat=skullhelm,gold eyes=red torso=plate metal=gold trim=black near=greatsword cape=black hemmed
# Riders
Grimknight             hat=greathelm,dark torso=plate metal=dark trim=steel mount=horse,grey,black,black barded near=scythe
Prophet                hair=long,white beard=long kind hat=hood,cream torso=robe cloth=cream second=tan mount=camel,cream,,white far=sunstaff,yellow
Riderxx                hair=short,brown hat=kettle torso=leather cloth=green second=cream mount=horse,tan,cream,green near=sword
Rogueknightdefend      hat=helm,dark scarf=crimson torso=plate metal=dark trim=crimson mount=horse,umber,black,crimson near=sword shield=skull
Dcamelmaster           skin=skin3 beard=full hair=short,black hat=turban,red torso=coat cloth=white second=gold mount=camel,bronze,,red near=scimitar
Dmountedgenerallance   hair=short,white beard=moustache hat=legion,gold plume=crimson torso=plate metal=gold mount=horse,white,white,crimson barded near=lance cape=crimson
Dlordofthedeep         mer skin=navy crest=cyan hat=crown torso=scales metal=teal mount=lizard,blue,ice,teal near=trident,cyan
Dhorse                 beast=horse main=black mane=crimson size=1.08
Doxrider               orc hat=horned,bronze torso=bare second=crimson mount=ox,umber,tan,crimson near=greataxe
Drabidhound            beast=wolf main=crimson second=black size=1.14
Dratrider              goblin hat=helm,bronze torso=leather cloth=brown second=tan mount=rat,grey,pink,brown near=spear
Dshooter               hair=short,black skin=skin2 hat=feather,black gem=red torso=coat cloth=brown second=red mount=horse,black,umber,umber near=musket
Dskeletonrider         skeleton hat=helm,iron cloth=navy mount=horse,bone,dark,navy near=lance eyes=cyan
Dsquire                hair=bob,orange torso=tunic cloth=sky mount=horse,cream,orange,sky near=spear shield=round
Dsteerer               elf hair=pony,yellow hat=band,teal torso=leather cloth=teal second=white mount=gryphon,steel,white,teal near=spear
# Archers
Archer                 hair=short,umber hat=band,red torso=leather cloth=red second=cream far=bow quiver
Huntsman               hair=short,umber beard=full hat=straw,umber gem=orange torso=leather cloth=orange second=brown far=bow quiver
Poacher                hair=spiky,brown scarf=brown torso=rags cloth=tan second=brown far=bow quiver
Trapper                hair=short,black beard=moustache hat=furhat,grey collar=grey torso=leather cloth=brown second=tan far=bow,umber pack
Bowman                 hair=short,yellow hat=kettle torso=mail cloth=blue far=bow quiver
Mhunter                mer skin=cyan crest=yellow near=- torso=vest cloth=navy second=yellow far=bow,teal quiver
Woodsman               hair=short,orange beard=full hat=furhat,red collar=tan torso=tunic cloth=red far=bow quiver
OrcArcher              orc hair=long,black hat=band,red torso=leather cloth=crimson second=tan far=bow,red quiver
GruntBow               orc hair=bald torso=bare second=brown shoulder=spike far=bow,umber quiver
Slurbow                orc hair=short,black hat=kettle,dark torso=leather cloth=dark second=red near=crossbow quiver
SovereignBow           orc hat=crown hair=long,black torso=plate metal=bronze cape=red far=bow,red quiver
Xbowman                hair=short,brown hat=coif torso=mail cloth=navy near=crossbow quiver
Longbowman             hair=bob,umber hat=feather,blue gem=yellow torso=leather cloth=blue second=tan far=bow,tan quiver
Banebow                skeleton eyes=lime hat=hood,forest cloth=forest far=bow,lime quiver
Uarcher                race=rotten hair=spiky,navy torso=leather cloth=navy second=umber far=bow,navy quiver
Boneshooter            skeleton cloth=umber far=bow,bone quiver
Archerbow              woman hair=short,orange torso=leather cloth=red second=cream far=bow,orange quiver
Civilianbow            hair=short,black hat=straw,tan torso=rags cloth=sky second=brown far=bow quiver
Cobrastrikerbow        race=lizard skin=forest crest=red torso=scales metal=green far=bow,lime quiver
Forestwardenbow        elf hair=long,forest hat=leaves,lime torso=leather cloth=forest second=lime far=bow,lime quiver
Horsearcher            hair=pony,black skin=skin2 hat=furhat,red torso=coat cloth=red second=cream mount=horse,bronze,black,red far=bow quiver
Hummingbird            hair=short,umber beard=moustache hat=kettle torso=mail cloth=forest second=lime near=crossbow quiver
Hunter2                hair=swept,brown scarf=forest torso=vest cloth=forest second=tan far=bow quiver pack
Hunternewx             woman race=lizard skin=lime crest=magenta torso=tunic cloth=violet far=bow quiver collar=white
Marksmanewx            race=lizard skin=teal crest=pink hat=tricorn,violet torso=coat cloth=violet second=cream near=crossbow
Nobleranger            elf hair=long,white hat=circlet gem=cyan torso=leather cloth=white second=gold cape=blue far=bow,gold quiver
Smuggler               hair=short,grey patch hat=headscarf,red torso=vest cloth=navy second=red near=musket pack
Snipern                hair=short,dark hat=hood,dark scarf=dark torso=leather cloth=dark second=grey near=musket cape=grey
Soulshooter            race=shadow eyes=cyan hat=hood,navy torso=ghost cloth=navy far=bow,cyan quiver
Xarcherbow             hair=mohawk,red skin=skin3 paint=white torso=bare second=red far=bow,red quiver
Xoverlordbow           orc hat=horned,crimson torso=plate metal=crimson trim=black cape=black far=bow,red quiver
Baroncrossbow          hair=swept,grey beard=moustache hat=crown torso=coat cloth=violet second=white cape=violet near=crossbow,gold
Avenger                elf woman hair=pony,crimson torso=leather cloth=black second=red cape=crimson far=bow,crimson quiver
Captain                hair=long,umber beard=full hat=tricorn,navy torso=coat cloth=navy second=gold far=bow,gold quiver
Sharpshooter           elf hair=short,yellow hat=feather,green gem=red torso=leather cloth=lime second=brown near=crossbow,lime quiver
Dsatyrarcher           satyr hair=spiky,umber cloth=brown second=forest far=bow,brown quiver
# Mages
SeaserpentBoss         beast=serpent main=teal second=cream wings=orange size=1.14
Archmage               hair=long,white beard=long hat=wizard,blue torso=robe cloth=blue second=gold cape=navy far=crystal,cyan
Eldermage              hair=long,grey beard=long hat=hood,brown torso=robe cloth=brown second=cream far=staff,lime
Greatmage              hair=long,grey beard=long hat=turban,crimson gem=cyan torso=robe cloth=crimson second=cream cape=crimson far=staff,cyan
Mage                   hair=short,brown hat=wizard,violet torso=robe cloth=violet second=cream far=staff,cyan
Magef                  woman hair=twin,orange hat=wizard,teal torso=dress cloth=teal second=cream far=staff,orange
Redmagef               woman hair=pony,orange hat=circlet gem=yellow torso=dress cloth=red second=white cape=red short far=staff,orange
Sorceress              woman hair=long,black hat=circlet gem=magenta torso=dress cloth=purple second=magenta far=orb,magenta stance=cast
Augur                  hair=bald skin=skin3 hat=turban,yellow torso=robe cloth=teal second=yellow far=orb,yellow stance=cast
Initiate               race=shadow eyes=orange hat=hood,umber torso=robe cloth=umber second=orange far=wand,orange stance=cast
FireGhost              ghost cloth=orange eyes=yellow hat=hood,red far=fire near=fire stance=cast
DragonBoss             beast=dragon main=black second=crimson wings=purple horn=amber size=1.12
Orcishshamanblack      orc hair=long,grey torso=robe cloth=black second=bone far=totem,violet collar=dark
Orcishshamanred        orc hair=bald hat=leaves,crimson torso=robe cloth=crimson second=tan far=totem,orange collar=tan
Diviner                woman hair=hime,white eyes=cyan torso=dress cloth=navy second=cyan far=orb,cyan stance=cast hat=circlet gem=cyan
Forestmage             elf hair=short,orange hat=leaves,orange torso=robe cloth=lime second=brown far=crook,orange
Goldmage               hair=swept,umber hat=wizard,gold torso=robe cloth=gold second=crimson trim=crimson far=sunstaff,red
Goldmagefemale         woman hair=long,umber hat=circlet gem=red torso=dress cloth=gold second=white trim=crimson far=sunstaff,red
Guardian               hat=winged,sky torso=robe cloth=sky second=white shoulder=big,steel far=crystal,ice wings=feather,ice
Icesorceress           woman hair=twin,cyan hat=furhat,white collar=white torso=dress cloth=sky second=white far=crystal,ice
Initiatef              woman hair=pony,brown torso=dress cloth=cream second=violet far=wand,violet stance=cast
Initiatem              hair=short,yellow kind torso=robe cloth=cream second=blue far=book,blue stance=cast
Maiden                 woman race=lizard skin=cyan crest=pink hat=leaves,pink torso=dress cloth=white second=pink far=wand,pink stance=cast
Naturemage             hair=long,umber beard=full hat=leaves,green torso=robe cloth=green second=brown far=crook,yellow
Overlord               hat=chaos,black eyes=magenta torso=robe cloth=purple second=black shoulder=spike,black cape=crimson far=skull,magenta size=1.08
Shamannewx             skin=skin3 hair=braid,black hat=antlers,bone paint=white torso=vest cloth=tan second=crimson far=totem,red collar=umber
Sorceressmn            woman race=lizard skin=violet crest=magenta torso=dress cloth=black second=pink far=staff,pink cape=magenta short
Stormmage              hair=long,navy beard=full hat=winged,sky torso=robe cloth=steel second=navy far=crystal,yellow
Thundermage            hair=spiky,yellow beard=full hat=hood,yellow torso=robe cloth=yellow second=navy far=crystal,yellow
Witchnew               woman hair=long,orange skin=goblin hat=wizard,purple torso=dress cloth=black second=purple far=crook,lime
Desoteric              race=shadow eyes=cyan hat=mitre,navy torso=robe cloth=navy second=cyan hovers far=book,cyan near=orb,cyan stance=cast
Dfireshaman3           race=goblin skin=orange hair=spiky,red torso=robe cloth=umber second=red far=totem,orange size=1.02
Dmystic                hair=bald beard=long,white skin=skin3 hat=band,violet torso=robe cloth=orange second=violet hovers far=orb,violet stance=cast
Dspiderdemon           beast=spider main=purple second=lime size=1.24
Dxfireshaman           troll hair=spiky,red skin=crimson far=totem,yellow second=amber shoulder=spike
# Dark mages
Ancientlich            skeleton eyes=amber beard=long,white hat=hood,umber hemmed torso=robe cloth=tan second=umber far=skull,amber
Lich                   skeleton eyes=cyan hat=hood,navy hemmed torso=robe cloth=navy second=black far=skull,cyan
Darksorcerer           skin=pale eyes=red hair=swept,black beard=moustache torso=robe cloth=black second=crimson cape=crimson far=crystal,red
Deathmaster            hat=skullhelm,bone eyes=lime torso=robe cloth=black second=lime near=scythe,lime
Elderlichlord          skeleton eyes=magenta beard=long,grey hat=crown torso=robe cloth=purple second=white collar=white far=sunstaff,magenta size=1.06
Eternallich            skeleton eyes=yellow hat=mitre,gold torso=robe cloth=white second=gold far=sunstaff,yellow
Ghostlich              skeleton skin=ice eyes=blue torso=ghost cloth=ice hat=hood,sky far=crystal,ice
Initiatelich           skeleton eyes=lime torso=robe cloth=forest second=umber far=book,lime stance=cast
Lichlord               skeleton eyes=red hat=horned,gold torso=robe cloth=crimson second=black shoulder=big,gold far=skull,red
Lichlordx              skeleton eyes=lime beard=full,dark hat=horned,dark torso=robe cloth=forest second=lime shoulder=spike,dark far=skull,lime
Skeletonadept          skeleton eyes=violet hat=wizard,violet torso=robe cloth=violet second=black far=wand,violet stance=cast
Warlockx               skin=pale hair=long,black beard=full horns=dark torso=robe cloth=forest second=black far=skull,lime
Dbloodmanipulator      vampire woman hair=long,crimson torso=dress cloth=crimson second=black near=orb,red far=orb,red stance=cast
Ddreadlich             skeleton eyes=red hat=bullhorns torso=robe cloth=black second=red shoulder=spike,crimson cape=black far=skull,red size=1.1
Ddreadlichs            skeleton eyes=cyan hat=bullhorns torso=robe cloth=blue second=ice shoulder=spike,steel wings=bat,navy far=crystal,cyan size=1.1
Dincubus               demon skin=magenta horns=black hair=long,black torso=vest cloth=black second=purple far=orb,magenta wings=bat,purple stance=cast
Dinitiate              skin=pale eyes=lime hair=bald paint=lime torso=robe cloth=dark second=lime near=sickle far=book,dark stance=cast
Dmara43                woman skin=pale eyes=violet horns=violet hair=hime,violet torso=dress cloth=black second=violet wings=bat,violet far=orb,violet stance=cast
Drichnew               skeleton eyes=gold hat=turban,gold torso=robe cloth=gold second=purple near=mace,gold far=orb,yellow stance=cast
Dundeadvampirelady     vampire woman hair=bun,white hat=circlet gem=red torso=dress cloth=black second=crimson wings=bat,crimson far=wand,red stance=cast
# Healers
White                  woman race=lizard skin=ice crest=red hat=mitre,white torso=dress cloth=white second=red far=sunstaff,red
Orcishshamantan        orc hair=bald hat=antlers,umber torso=robe cloth=tan second=umber far=totem,lime
Silvermage             hair=long,white beard=full hat=wizard,steel torso=robe cloth=steel second=white trim=blue far=staff,ice
Silvermagef            woman hair=long,steel hat=circlet gem=blue torso=dress cloth=steel second=white trim=blue far=staff,ice
Cleric                 hair=short,umber kind hat=mitre,blue torso=robe cloth=white second=blue near=mace far=book,blue stance=slash
Fairy                  fairy hair=twin,pink wings=fairy,pink cloth=pink second=white near=wand,pink
Priestoflight          hair=swept,yellow kind hat=circlet gem=yellow torso=robe cloth=cream second=yellow far=sunstaff,yellow
Prophetoflight         hair=bald kind beard=long,white hat=hood,yellow torso=robe cloth=yellow second=white far=sunstaff,white wings=feather,white
Highpriest             hair=short,grey beard=full hat=mitre,crimson torso=robe cloth=crimson second=white cape=white hemmed far=sunstaff,red
Witchdoctor            troll torso=bare hat=leaves,crimson hair=bald paint=white far=skull,orange second=orange size=1 wide=1.2 thick=1.2
Dhighlord              hat=knight,white plume=gold torso=plate metal=white trim=gold wings=feather,cream far=sunstaff,yellow cape=gold
Dincarnation           skin=ice eyes=sky hair=spiky,white wings=feather,white torso=robe cloth=white second=sky hovers far=orb,yellow stance=cast
Dlilith                demon woman skin=pale horns=crimson eyes=crimson hair=long,crimson torso=dress cloth=crimson second=black wings=bat,crimson far=staff,red
# Supporters
Oracle                 woman hair=hime,umber skin=skin3 hat=headscarf,violet torso=dress cloth=orange second=violet far=orb,orange stance=cast
Soothsayer             hair=long,grey beard=long hat=hood,teal torso=robe cloth=teal second=tan far=crook,cyan
Woseshaman             beast=tree main=tan second=teal blooming flower=yellow eyes=lime
Druidnew               hair=long,orange beard=full hat=antlers,umber torso=robe cloth=green second=brown far=crook,lime
Eldershaman            orc hair=long,white beard=long torso=robe cloth=teal second=bone far=totem,cyan collar=bone
Shamannew              skin=skin3 hair=mohawk,black paint=yellow torso=bare second=yellow far=totem,yellow collar=tan
Treewalker             elf hair=long,lime hat=leaves,orange torso=rags cloth=brown second=green far=crook,orange
Xshamann               race=lizard skin=lime crest=orange hat=leaves,red torso=robe cloth=orange second=lime far=totem,red
Ddruid                 elf woman hair=braid,white hat=antlers,white torso=dress cloth=lime second=white far=crook,cyan
Dshaman2               minotaur skin=umber near=- far=totem,red second=crimson collar=bone paint=white
Dummy                  beast=dummy
Kensai                 hat=skullhelm,crimson eyes=yellow torso=plate metal=crimson trim=gold shoulder=big cape=black hemmed near=katana far=katana size=1.9
""";
}
