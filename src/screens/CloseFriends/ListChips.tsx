/*
 * Draws a sideways row of tabs, one for each list, followed by a button for a new one. It holds no
 * choice of its own: the parent passes the chosen id, a press reports an id through onChoose, and
 * the colours change when the parent passes that id back.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, ScrollView} from 'react-native'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {StoryList} from '@/lib/api/mirvak/stories'

/**
 * With the hitSlop of 6 above and below, a chip of 36 can be pressed over a height of 48.
 */
const HEIGHT = 36

interface Props {
  lists: StoryList[]
  /**
   * The id of a list. If it matches none of them, no tab is drawn as selected.
   */
  chosen: string
  onChoose: (id: string) => void
  onNew: () => void
}

/** The lists to choose from, and the way to a new one. */
export function ListChips({lists, chosen, onChoose, onNew}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // A row that scrolls sideways is mirrored as a whole, and each of its pieces back.
  const {mirror} = useReading()
  // The plus has no text to turn back, so it goes without the mirror style. A 'close_friends' list
  // shows a translated label in place of its own name.
  return (
    <ScrollView
      horizontal
      role="tablist"
      showsHorizontalScrollIndicator={false}
      style={mirror}
      contentContainerStyle={[a.gap_sm, a.px_lg]}
    >
      {lists.map(({id, name, type}) => {
        const isChosen = id === chosen
        return (
          <Pressable
            key={id}
            role="tab"
            aria-selected={isChosen}
            hitSlop={{top: 6, bottom: 6}}
            onPress={() => onChoose(id)}
            style={({pressed}) => [
              a.justify_center,
              a.px_md,
              a.rounded_md,
              isChosen ? atoms.bg_contrast_975 : atoms.bg_contrast_50,
              {height: HEIGHT, maxWidth: 220},
              pressed && {opacity: 0.7},
              mirror,
            ]}
          >
            <Text
              numberOfLines={1}
              style={[
                a.text_sm,
                a.font_semi_bold,
                isChosen ? atoms.text_inverted : atoms.text_contrast_high,
              ]}
            >
              {type === 'close_friends' ? t`Close friends` : name}
            </Text>
          </Pressable>
        )
      })}
      <Pressable
        role="button"
        accessibilityLabel={t`New list`}
        hitSlop={{top: 6, bottom: 6}}
        onPress={onNew}
        style={({pressed}) => [
          a.align_center,
          a.justify_center,
          a.rounded_md,
          atoms.bg_contrast_50,
          {height: HEIGHT, width: 44},
          pressed && {opacity: 0.7},
        ]}
      >
        <Plus size="sm" fill={atoms.text_contrast_high.color} />
      </Pressable>
    </ScrollView>
  )
}
