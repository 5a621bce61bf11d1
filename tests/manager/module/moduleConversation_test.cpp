// Tests the phone with simulated modules. They have their own parser, so that the same mistake is not on both sides.
#include <gtest/gtest.h>

#include "application/uimgr/services/buttonModules.h"
#include "core/product/modelType.h"
#include "manager/data/setting.h"
#include "manager/module/modLabel.h"
#include "tests/manager/module/moduleTable.h"
#include "tests/support/displayPicture.h"

namespace {

// Pairs each simulated kind with the phone's own name for it, which expectFace() needs to draw the
// expected labels.
constexpr std::pair<SimulatedModule::Kind, ModuleKind> KINDS[] = {{SimulatedModule::standard, ModuleKind::standard},
                                                                  {SimulatedModule::rvk12, ModuleKind::rvk12},
                                                                  {SimulatedModule::lrv24, ModuleKind::lrv24}};

// The letter changes from key to key and repeats after 24, so a label that lands on a neighbouring
// key is noticed. Key 1 gets "Key b" and key 24 "Key a".
std::u16string labelOf(int key) {
    return u"Key " + std::u16string(1, u'a' + key % 24);
}

class Modules : public testing::Test {
protected:
    // Fills the keys of all places before any module is there. A module that is plugged later must
    // therefore get everything from what the phone has kept.
    Modules() {
        for (int key = 1; key <= MODULE_PLACES * MODULE_KEYS; ++key)
            buttonModules->show(key, {.label = labelOf(key),
                                      .lamp = LampRate::steady,
                                      .statusLamp = LampRate::steady,
                                      .selectLamp = LampRate::held,
                                      .icon = 10,
                                      .flashes = key % 2 == 0});
    }

    // Checks that the module shows everything it should, and has received nothing that it could not read.
    static void expectFace(const SimulatedModule& module, int place, ModuleKind kind) {
        EXPECT_TRUE(module.face().isOn);
        EXPECT_EQ(module.invalidMessages(), 0);
        for (int key = 1; key <= MODULE_KEYS; ++key) {
            const SimulatedModule::Key& shown = module.face().keys[key - 1];
            // Keys are counted through all places, so key 1 at place 1 has the label of key
            // MODULE_KEYS + 1. The expected rows come from the phone's own drawing code, so this
            // checks the transfer and not the look.
            ASSERT_EQ(shown.label.rows, modlabel_draw_text(labelOf(place * MODULE_KEYS + key), kind)) << key;
            EXPECT_EQ(shown.icon, 10);
            EXPECT_EQ(shown.flashes, key % 2 == 0);
            EXPECT_EQ(shown.lamps[0], 7);
            // Standard modules keep 0 in the second lamp, although the phone wants the same lamps
            // on all kinds.
            EXPECT_EQ(shown.lamps[1], kind == ModuleKind::standard ? 0 : 1);
        }
    }

    DisplayPicture m_display{MODELTYPE5341};
    ModuleTable table;
};

TEST_F(Modules, ShowWhatIsWantedAndReportEachPressOnceOverABadLine) {
    for (const auto& [simulated, kind] : KINDS) {
        for (const int harm : {0, 50}) {
            SCOPED_TRACE(testing::Message() << "kind " << static_cast<int>(kind) << ", harm " << harm);
            // A table of its own for each case, so that no module, frame or key press is left over
            // from the case before.
            ModuleTable line;
            line.modules.emplace_back(simulated);
            line.harmInAThousand = harm;
            line.run(20s);
            for (int key = 1; key <= MODULE_KEYS; ++key) {
                line.modules[0].press(key);
                // A press or its acknowledgement may be lost, so there is time for a repetition
                // before the next key.
                line.run(1500ms);
            }
            line.run(20s);
            std::vector<int> pressed;
            for (const ModuleKeyMsg& press : line.takePresses())
                pressed.push_back(press.button);
            std::vector<int> all(MODULE_KEYS);
            std::iota(all.begin(), all.end(), 1);
            // Comparing the whole list in order finds lost, doubled and swapped presses alike.
            EXPECT_EQ(pressed, all);
            // Harm on the line could leave the last change unfinished, so the face is compared
            // after 20 seconds without any.
            line.harmInAThousand = 0;
            line.run(20s);
            expectFace(line.modules[0], 0, kind);
        }
    }
}

// Standard and LRV24 modules work side by side, but the rvk12 behind them is not registered. When
// two standard modules take its place, the first gets the last free place and the other is left
// out.
TEST_F(Modules, ThreeOfOneFamilyAreTaken) {
    for (const auto kind : {SimulatedModule::standard, SimulatedModule::lrv24, SimulatedModule::rvk12})
        table.modules.emplace_back(kind);
    table.run(20s);
    EXPECT_EQ(modmgr_count_modules(), 2);
    EXPECT_FALSE(table.modules[2].isRegistered());

    table.modules.pop_back();
    table.modules.emplace_back(SimulatedModule::standard);
    table.modules.emplace_back(SimulatedModule::standard);
    table.run(20s);
    EXPECT_EQ(modmgr_count_modules(), 3);
    EXPECT_FALSE(table.modules[3].isRegistered());
    // Names are asked for by numbers from 1, while places count from 0, so 2 is the module at
    // place 1. The fourth module was not taken and has no name.
    EXPECT_EQ(modmgr_module_name(2), "LRV24");
    EXPECT_EQ(modmgr_module_name(4), "NA");
    for (const int place : {0, 1, 2})
        expectFace(table.modules[place], place, place == 1 ? ModuleKind::lrv24 : ModuleKind::standard);

    // Throws away earlier presses so that exactly one is expected below.
    table.takePresses();
    table.modules[2].press(3);
    table.run(100ms);
    const auto presses = table.takePresses();
    ASSERT_EQ(presses.size(), 1);
    // Key 3 of the third module reaches the phone as button 42 of group 2, not under its own
    // number.
    EXPECT_EQ(std::pair(presses[0].group, presses[0].button), std::pair(2, 42));
}

TEST_F(Modules, OneThatRestartsOrWasPulledComesBackWithItsLabels) {
    table.modules.emplace_back(SimulatedModule::standard);
    table.modules.emplace_back(SimulatedModule::standard);
    table.run(20s);
    // The restarted module has lost its labels and registration, and must get both again at its
    // old place without disturbing its neighbour.
    table.modules[0].restart();
    table.run(20s);
    EXPECT_EQ(modmgr_count_modules(), 2);
    for (const int place : {0, 1})
        expectFace(table.modules[place], place, ModuleKind::standard);

    table.modules[1].press(5);  // the module is removed before the key press is read
    table.modules.pop_back();
    // Long enough for the phone to miss the module and give up its place, which the new one then
    // takes together with the labels.
    table.run(13s);
    EXPECT_EQ(modmgr_count_modules(), 1);
    table.modules.emplace_back(SimulatedModule::standard);
    table.run(20s);
    expectFace(table.modules[1], 1, ModuleKind::standard);
}

TEST_F(Modules, StayDarkWithoutPower) {
    // Without power a module still registers, but it is neither counted nor switched on. Its
    // request stays in the queue, where grantPower() finds it once hasPower is true.
    table.hasPower = false;
    table.modules.emplace_back(SimulatedModule::standard);
    table.run(20s);
    EXPECT_TRUE(table.modules[0].isRegistered());
    EXPECT_FALSE(table.modules[0].face().isOn);
    EXPECT_EQ(modmgr_count_modules(), 0);
    table.hasPower = true;
    table.run(20s);
    expectFace(table.modules[0], 0, ModuleKind::standard);
}

TEST_F(Modules, AreDarkWhileLabelsChangeAndWhileThePhoneIsNotUsed) {
    table.modules.emplace_back(SimulatedModule::lrv24);
    table.run(20s);
    const auto litLamps = [&] {
        return std::ranges::count_if(table.modules[0].face().keys, [](const auto& key) { return key.lamps[0] != 0; });
    };
    // While labels are being changed all first lamps are dark, yet a new label is sent at once.
    // Afterwards the lamps return, with key 1 in the state it was given meanwhile.
    modmgr_set_relabel_mode(true);
    buttonModules->show(1, {.label = u"New", .statusLamp = LampRate::ringing});
    table.run(3s);
    EXPECT_EQ(litLamps(), 0);
    EXPECT_EQ(table.modules[0].face().keys[0].label.rows, modlabel_draw_text(u"New", ModuleKind::lrv24));
    modmgr_set_relabel_mode(false);
    table.run(1s);
    EXPECT_EQ(litLamps(), MODULE_KEYS);
    EXPECT_EQ(table.modules[0].face().keys[0].lamps[0], 4);

    modmgr_set_module_brightness(5, 1);
    buttonModules->switchLight(false);
    table.run(1s);
    // Switching the light off sends 0 but does not forget the brightness. Switching it on brings
    // it back, and a setting of 5 reaches the module as 4.
    EXPECT_EQ(table.modules[0].face().light, 0);
    buttonModules->switchLight(true);
    table.run(1s);
    EXPECT_EQ(table.modules[0].face().light, 4);
}

}  // namespace
