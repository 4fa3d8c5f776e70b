namespace Qingshi.Pack.Check;

/// <summary>Which table each id in the tables points into, and which lists belong together.</summary>
static class TableLinks
{
    /// <summary>
    /// "Table.field -> Table": each id in that field has a row there; 0 points nowhere. A dot reaches into nested rows,
    /// "A | B" allows either table.
    /// </summary>
    public const string Rules = """
        ActivityDate.title -> Sprite
        ActivityDate.condition_item.item -> Item
        ActivityDate.award_item.item -> Item
        ActivityGoal.reward.item -> Item
        ActivityList.banner -> Sprite
        ActivityList.menuword1 -> Sprite
        ActivityList.menuword2 -> Sprite
        ActivityList.ui -> Res
        AdvancedSpend.ID -> Item
        ArenaPeakAward.award.item -> Item
        Battle.Name -> Sprite
        Battle.background -> Sprite
        Battle.section -> Section
        Battle.Stage1Award.item -> Item
        Battle.Stage2Award.item -> Item
        Battle.Stage3Award.item -> Item
        Battle.FirstName -> Sprite | GlobalStr
        Beauty.title -> Sprite
        Beauty.head -> Sprite
        Beauty.show -> Res
        Buff.resid -> Res
        Bullet.effects -> SkillEffect
        Bullet.resid -> Res
        Charge.award.item -> Item
        ClickToJump.PanelID -> UI
        Ction.ID -> Res
        Ction.name_id -> Sprite
        Ction.intro_id -> Sprite
        Ction.function_a_id -> Sprite
        Ction.function_b_id -> Sprite
        Ction.faceid -> UI
        Ction.Sound -> Sound
        Daily.icon -> Sprite
        Daily.rewardpoint.item -> Item
        Daily.forward -> UI
        Dialog.dialogue.head -> Sprite
        Diamond.ID -> Item
        Diamond.target -> Item
        DiamondGroup.title -> Sprite
        DiamondGroup.gem -> Diamond
        DinnerConfig.drop -> Item
        DinnerConfig.tips -> GlobalStr
        Donate.icon -> Sprite
        Donate.effect -> Res
        DropGroup.drops.item -> Item
        Equip.ID -> Item
        Equip.Advanced -> AdvancedSpend
        Expression.ExpressionID -> Sprite
        First.award.item -> Item
        Grade.monsters -> Monsters
        Grade.scene -> Res
        GradeNPC.grade -> Grade
        GradeNPC.show -> Res
        GradeNPC.award.item -> Item
        Guide.panelID -> UI
        Guide.followUp -> Guide
        Guide.dialogue -> Dialog
        GuideGroup.guids -> Guide
        GuideGroup.finishedID -> Guide
        GuideGroup.panel -> UI
        GuildResource.item -> Item
        HebdomadAward.award.item -> Item
        Hero.ID -> HeroStar
        Hero.ID -> HeroShow
        Hero.ID -> OfficerPro
        Hero.ID -> RelationGroup
        Hero.ID -> Item
        Hero.cardid -> Sprite
        Hero.headid -> Sprite
        Hero.niubility -> Sprite
        Hero.type -> Sprite
        Hero.resid -> Res
        Hero.horseid -> Res
        Hero.effect -> Res
        Hero.skills -> Skill
        Item.icon -> Sprite
        Item.iconid -> ClickToJump
        Item.name_art -> Sprite
        Item.model -> Res
        Item.target -> Item
        ItemGuide.ID -> Item
        ItemGuide.icon -> Sprite
        ItemGuide.getway.jump -> UI
        ItemGuide.getway.icon -> Sprite
        ItemGuide.forward -> UI
        Journey.award.drop -> Item
        Journey.ground -> Sprite
        Journey.box -> Res
        Klotski.heroid -> Hero
        Klotski.disablehero -> Hero
        Klotski.res -> Res
        KlotskiAeward.reward.item -> Item
        Lead.ID -> Res
        Lead.head -> Sprite
        Lead.portrait -> Sprite
        LimitHero.reward.item -> Item
        LoginReward.ItemId -> Item
        LoginReward.GeneralAward -> Hero
        LoginReward.SignMonth -> Sprite
        LoginReward.vipIconID -> Sprite
        LoginReward.vipLevel -> Vip
        Mine.gemstone -> Diamond
        Mine.resource -> Sprite
        Monster.resid -> Res
        Monster.horseid -> Res
        Monster.headid -> Sprite
        Monster.rare -> OfficerUp
        Monster.desc -> Desc
        Monster.skills -> Skill
        Monsters.monster -> Monster
        Monsters.storyid -> Story
        NavigateShow.Itemid -> Item
        OfficerUp.CardBorder -> Sprite
        OfficerUp.NewCardBorder -> Sprite
        OfficerUp.CardTrans -> Sprite
        OfficerUp.Officer -> Sprite
        OfficerUp.HeadBorder -> Sprite
        OfficerUp.FightHeadBorder -> Sprite
        OfficerUp.Stamp -> Sprite
        OfficerUp.UnLock -> Officer
        OnLine.reward.item -> Item
        OpenFunc.icon -> Sprite
        OpenFunc.forward -> UI
        RankingList.resid -> Sprite
        Relation.ID -> Equip
        Relation.relation -> Hero | Equip
        RelationGroup.relation -> Relation
        RoleCase.ID -> Sprite
        Rule.rule.res -> GlobalStr | Sprite
        Section.pass -> Sprite | GlobalStr
        Section.scene -> Res
        Section.monster -> Monsters
        Section.monstertip -> Monster
        Section.drop -> Item
        Section.sound -> Sound
        Section.paths -> WarPath
        Section.dialogue -> Dialog
        SelectBox.ID -> Item
        SelectBox.item_id.item -> Item
        SevenCharge.award.item -> Item
        SevenCharge.days -> Sprite
        SevenDaysList.banner -> Sprite
        SevenDaysList.menuword1 -> Sprite
        SevenDaysList.menuword2 -> Sprite
        SevenDaysList.ui -> Res
        SevenDaysList.param -> SevenCharge
        SevenstarReward.reward1.item -> Item
        SevenstarReward.reward7.item -> Item
        ShopRefresh.currency -> Item
        Skill.ID -> Sprite
        Skill.effects -> SkillEffect
        Skill.starteffect -> Res
        Skill.fulleffect -> Res
        Skill.attackeffect -> Res
        Skill.casteffect -> Res
        SkillEffect.hiteffect -> Res
        StageLoot.first.item -> Item
        StageLoot.drops.item -> Item
        StrategyIntroduce.tasktype -> Stronger
        StrategyIntroduce.icon -> Sprite
        StrategyIntroduce.forward -> UI
        Stronger.resid -> Sprite
        Task.pretask -> Task
        Task.award.item -> Item
        Task.icon -> Sprite
        Task.forward -> UI
        TokenExp.id -> Item
        Totem.ID -> Item
        Totem.ID -> Res
        TotemTree.dropGroup -> DropGroup
        Tower.hero_model -> Hero
        Tower.hero_dialogue -> Sprite
        Tower.monsters -> Monsters
        Tower.scene -> Res
        Tower.first_reward.item -> Item
        Tower.repeat_reward.item -> Item
        UI.Resid -> Res
        Vip.reward.item -> Item
        Vip.resid -> Sprite
        WarCity.nameid -> Sprite
        WarCity.looks -> Sprite
        WarCity.city -> WarCity
        WarCity.paths -> WarPath
        WarCity.award.item -> Item
        WarCity.award2.item -> Item
        WarSolider.resid -> Res
        WarSolider.horseid -> Res
        WarSolider.headid -> Sprite
        """;

    /// <summary>Lists of a row that are read side by side; "+1" is one longer than the first.</summary>
    public const string Parallels = """
        Ction: function_a_id function_b_id Name faceid
        ItemGuide: getway forward
        Klotski: heroid res
        Monsters: monster position
        ShopRefresh: min_num max_num cost+1
        Vip: resid privilege
        WarCity: city paths
        """;
}
