/*
 * Draws the explore page's row while the business tab is in front. The way back stands first, and
 * after it come the open question, the sections of the business, or both, depending on what the
 * business state gives. A press on a section goes straight to setBusinessSection, and the new
 * selection returns through useBusiness. The sections sit in a block for the drawer's gesture, so
 * that swiping along them does not pull the drawer open.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {BAR_H} from '@/components/home/handover'
import {ChevronLeft_Stroke2_Corner0_Rounded as Back} from '@/components/icons/ChevronLeft'
import {useReading} from '@/components/kit/reading'
import {BlockDrawerGesture} from '@/components/sideways/BlockDrawerGesture'
import {Text} from '@/components/Text/Text'
import {useTabFrames} from '@/components/tab-strip/MovingLine'
import {atoms as a, useTheme} from '@/components/theme'
import {businessQuestion} from '@/screens/business/explore/create/questions'
import {setBusinessSection, useBusiness} from '@/state/business/business'
import {partAt, useShownSections} from '@/state/business/shown-sections'
import {useExploreTabNames} from '@/state/home/explore/list'
import {leaveBusinessTab, tabBeforeBusiness} from '@/state/home/explore/tab'
import {useHaptics} from '@/state/preferences/useHaptics'
import {GroupRule} from './GroupRule'
import {Row} from './Row'
import {sectionIcon} from './section-icon'

/** The row of the business tab: the way back to the other tabs, then its parts or the open question. */
export function BusinessBar() {
  const {t} = useLingui()
  const {row} = useReading()
  const business = useBusiness()
  const known = useShownSections()
  // Row reports each tab's measured place into these frames, and the line under the tabs reads
  // them from there.
  const frames = useTabFrames()
  // An empty string means that no question is open. It is compared with '' below so that the empty
  // string itself is never put into a View as a child.
  const question = businessQuestion(t, business)
  return (
    <View style={[row, a.flex_1]}>
      <WayBack />
      {(question || known) && <GroupRule />}
      {question !== '' && <Question words={question} />}
      {known && (
        <BlockDrawerGesture>
          <View style={a.flex_1}>
            <Row
              testID="businessSections"
              tabID="businessSection"
              tabs={known.sections.map(({key, label, count, content}) => ({
                key,
                label,
                count,
                icon: sectionIcon(key, content.kind === 'menu' ? 'food' : known.kind),
              }))}
              selected={known.sections[partAt(known, business.section)]?.key}
              frames={frames}
              onPress={setBusinessSection}
            />
          </View>
        </BlockDrawerGesture>
      )}
    </View>
  )
}

/**
 * Names the tab that was in front before the business tab, both on the button and for screen
 * readers.
 */
function WayBack() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const haptic = useHaptics()
  // The mirror style goes on a wrapper around the chevron alone, so the name beside it is not
  // affected.
  const {row, mirror} = useReading()
  const name = useExploreTabNames()(tabBeforeBusiness())
  return (
    <Pressable
      testID="leaveBusiness"
      accessibilityRole="button"
      accessibilityLabel={t`Back to ${name}`}
      onPress={() => {
        haptic('Light')
        leaveBusinessTab()
      }}
      style={({pressed}) => [row, a.align_center, styles.back, pressed && {opacity: 0.6}]}
    >
      <View style={mirror}>
        <Back size="sm" fill={atoms.text.color} />
      </View>
      <Text numberOfLines={1} style={[a.text_md, a.font_semi_bold, atoms.text]}>
        {name}
      </Text>
    </Pressable>
  )
}

/**
 * Takes the width that is left in the row. A question longer than two lines is cut, which keeps it
 * within the bar.
 */
const Question = ({words}: {words: string}) => {
  const {text_contrast_medium} = useTheme().atoms
  return (
    <View style={[a.flex_1, a.justify_center, a.px_md]}>
      <Text
        accessibilityRole="header"
        numberOfLines={2}
        style={[a.text_sm, a.leading_tight, a.font_semi_bold, text_contrast_medium]}
      >
        {words}
      </Text>
    </View>
  )
}

/**
 * The width has a limit because tab names differ in length. A long one is cut to one line and
 * leaves room for the sections.
 */
const styles = StyleSheet.create({
  back: {height: BAR_H, maxWidth: 130, paddingHorizontal: 6, gap: 2},
})
