import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {EXPLORE_BAR_H} from '@/components/home/handover'
import {ChevronLeft_Stroke2_Corner0_Rounded as Back} from '@/components/icons/ChevronLeft'
import {useReading} from '@/components/kit/reading'
import {BlockDrawerGesture} from '@/components/sideways/BlockDrawerGesture'
import {Text} from '@/components/Text/Text'
import {useTabFrames} from '@/components/tab-strip/MovingLine'
import {atoms as a, useTheme} from '@/components/theme'
import {useQuestionWords} from '@/screens/business/explore/create/questions'
import {type BusinessState, setBusinessSection, useBusiness} from '@/state/business/business'
import {partAt, useShownSections} from '@/state/business/shown-sections'
import {useExploreTabNames} from '@/state/home/explore/list'
import {leaveBusinessTab, tabBeforeBusiness} from '@/state/home/explore/tab'
import {useHaptics} from '@/state/preferences/useHaptics'
import {GroupRule} from './GroupRule'
import {Row} from './Row'
import {sectionIcon} from './section-icon'

/** The row of the business tab: the way back to the other tabs, then its parts or the open question. */
export function BusinessBar() {
  const {row} = useReading()
  const business = useBusiness()
  const known = useShownSections()
  const frames = useTabFrames()
  const question = useBusinessQuestion(business)
  return (
    <View style={[row, a.flex_1]}>
      <WayBack />
      {(question || known) && <GroupRule />}
      {question && <Question words={question} />}
      {known && (
        <BlockDrawerGesture>
          <View style={a.flex_1}>
            <Row
              testID="businessSections"
              tabID="businessSection"
              tabs={known.sections.map(({key, label, count}) => ({
                key,
                label,
                // How many is told by the seat of the orders. What is sold out waits for nobody.
                isWaiting: count > 0 && key !== 'listings',
                icon: sectionIcon(key, known.kind),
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

/** What stands in the place of the parts, while the tab is about something else than one business. */
function useBusinessQuestion({mode, editing, draft}: BusinessState): string | undefined {
  const {t} = useLingui()
  const questionWords = useQuestionWords()
  switch (mode) {
    case 'create':
      return questionWords(editing, draft.kind)
    case 'switch':
      return t`Which business?`
    case 'work':
      return t`What can you do there?`
    default:
      return undefined
  }
}

function WayBack() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const haptic = useHaptics()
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

const styles = StyleSheet.create({
  back: {height: EXPLORE_BAR_H, maxWidth: 130, paddingHorizontal: 6, gap: 2},
})
