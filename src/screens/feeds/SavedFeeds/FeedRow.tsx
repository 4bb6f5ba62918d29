/*
 * Draws one row of the saved feeds editor: the feed's card with buttons to move, pin and remove
 * it. The row holds no state. Each button hands a complete new list to onChange, and the parent
 * draws the rows anew from it. What may be done depends on the record's neighbours and on whether
 * the feed is a required one.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import type {SavedFeed} from '@/atproto/lexicon/actor'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {FeedSourceCard} from '@/components/feeds/FeedSourceCard'
import {ArrowBottom_Stroke2_Corner0_Rounded as Down} from '@/components/icons/ArrowBottom'
import {ArrowTop_Stroke2_Corner0_Rounded as Up} from '@/components/icons/ArrowTop'
import {FilterTimeline_Stroke2_Corner0_Rounded as Timeline} from '@/components/icons/FilterTimeline'
import {
  Pin_Stroke2_Corner0_Rounded as Pin,
  Pin_Filled_Corner0_Rounded as Pinned,
} from '@/components/icons/Pin'
import {Trash_Stroke2_Corner0_Rounded as Bin} from '@/components/icons/Trash'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isTimeline, move, neighbourOf, togglePinned, without} from '@/lib/feeds/saved-feeds'
import {getMirvakFeedStub} from '@/state/feeds/queries/source/source'
import {useHaptics} from '@/state/preferences/useHaptics'

interface Props {
  record: SavedFeed
  /**
   * The whole list, not just the section the row stands in: the helpers look up neighbours in it
   * and build the next list from it.
   */
  feeds: SavedFeed[]
  onChange: (feeds: SavedFeed[]) => void
}

/** One saved feed, with what can be done to its place. */
export function FeedRow({record, feeds, onChange}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const haptic = useHaptics()
  // Everybody has the own feeds, pinned.
  const isRequired = Boolean(getMirvakFeedStub(record.value))
  // Takes a finished list and returns the press handler. The next lists are therefore worked out
  // on each render, before anything is pressed, so move, togglePinned and without must return new
  // arrays and leave `feeds` as it is.
  const act = (next: SavedFeed[]) => () => {
    haptic('Light')
    onChange(next)
  }
  // A step of -1 looks upwards and 1 downwards. With a neighbour on one side only, both arrows are
  // drawn and one is disabled; with none on either side, both are left out.
  const isMovable = (step: -1 | 1) => Boolean(neighbourOf(feeds, record, step))
  // A required feed can still be moved, but has no pin and no bin. useReading is a hook called
  // within the markup, so these calls must stay outside the conditional parts.
  return (
    <View
      style={[
        useReading().row,
        a.align_center,
        {borderBottomWidth: StyleSheet.hairlineWidth},
        atoms.border_contrast_low,
      ]}
    >
      <View style={[a.flex_1, {minWidth: 0}]}>
        {isTimeline(record) ? (
          <FollowingFeedCard />
        ) : (
          <FeedSourceCard feedUri={record.value} hideTopBorder />
        )}
      </View>
      <View style={[useReading().row, a.px_sm]}>
        {(isMovable(-1) || isMovable(1)) && (
          <>
            <Control
              icon={Up}
              label={t`Move up`}
              disabled={!isMovable(-1)}
              onPress={act(move(feeds, record, -1))}
            />
            <Control
              icon={Down}
              label={t`Move down`}
              disabled={!isMovable(1)}
              onPress={act(move(feeds, record, 1))}
            />
          </>
        )}
        {!isRequired && (
          <>
            <Control
              icon={record.pinned ? Pinned : Pin}
              label={record.pinned ? t`Unpin` : t`Pin`}
              onPress={act(togglePinned(feeds, record))}
            />
            <Control icon={Bin} label={t`Remove`} onPress={act(without(feeds, record))} />
          </>
        )}
      </View>
    </View>
  )
}

interface ControlProps {
  icon: IconComponent
  label: string
  disabled?: boolean
  onPress: () => void
}

/**
 * The rest is spread first, so the fixed size, shape and colours that follow it win. Label,
 * disabled and onPress reach the button unchanged.
 */
const Control = ({icon, ...rest}: ControlProps) => (
  <Button {...rest} size="small" shape="round" color="secondary" variant="ghost">
    <ButtonIcon icon={icon} />
  </Button>
)

/** The posts of those whom the reader follows. */
export function FollowingFeedCard() {
  const {t} = useLingui()
  const {palette} = useTheme()
  // Drawn by hand because FeedSourceCard works from a feed uri, and the timeline is told apart
  // before one is asked for. The context gives this 'Following' its own entry for translators,
  // apart from other uses of the same word.
  return (
    <View style={[useReading().row, a.align_center, a.gap_md, a.p_lg]}>
      <View
        style={[
          a.align_center,
          a.justify_center,
          a.rounded_sm,
          {width: 36, height: 36, backgroundColor: palette.primary_500},
        ]}
      >
        <Timeline size={22} fill={palette.white} />
      </View>
      <Text numberOfLines={1} style={[a.flex_1, a.text_sm, a.font_semi_bold, a.leading_snug]}>
        {t({message: 'Following', context: 'The people one follows'})}
      </Text>
    </View>
  )
}
