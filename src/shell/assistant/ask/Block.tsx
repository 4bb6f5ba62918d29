/*
 * Draws one block of an ask thread and picks the component by the block's type. One's own words
 * become a sent bubble, while the assistant's words go to an answer view with markdown, cards and
 * a retry button. A people block looks up names and offers them as pills that open profiles. Media
 * and grid blocks draw nothing here, and whatever is left ends as a quiet line of text.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {moderateProfile} from '@/atproto/moderation/decide'
import {renderVornCards} from '@/components/assistant/cards/render'
import {VornMarkdown} from '@/components/assistant/markdown/VornMarkdown'
import {Pill} from '@/components/assistant/thread/Pill'
import {Sent} from '@/components/assistant/thread/parts'
import {useCardConfirm} from '@/components/assistant/thread/useCardConfirm'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {AskBlock} from '@/state/assistant/threads'
import {useModerationOpts} from '@/state/moderation/options'
import {useActorAutocompleteQuery} from '@/state/people/queries/actor-autocomplete'
import {canOpen} from '@/state/shell/routes/v1'
import {useOpenFromAsk} from './open'

/**
 * Handed to the autocomplete query. Moderation runs on what comes back, so fewer pills than this
 * can stand in the row.
 */
const MOST_PEOPLE = 6

interface Props {
  block: AskBlock
  /** Asks once more, where no answer came. */
  again: () => void
}

/** One piece of the thread. The posts stand below all of them. */
export function Block({block, again}: Props) {
  // Read before the early returns, because a hook has to run on every render whatever the block's
  // type is.
  const {rtl} = useReading()
  if (block.type === 'media' || block.type === 'grid') return null
  if (block.type === 'people') return <People query={block.query} />
  if (block.type === 'words') {
    if (!block.mine) return <Answer {...block} again={again} />
    return (
      <View style={styles.mine}>
        <Sent text={block.text} isRTL={rtl} />
      </View>
    )
  }
  return <Tool name={block.type === 'tool' ? block.name : ''} />
}

function Tool({name}: {name: string}) {
  const {textStart} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  return <Text style={[a.text_sm, styles.inset, textStart, text_contrast_medium]}>{name}</Text>
}

/**
 * Only the variant with `mine: false`, so that `thinking`, `cards` and `failed` can be read
 * without a further check.
 */
type AnswerProps = Extract<AskBlock, {mine: false}> & Pick<Props, 'again'>

function Answer({text, thinking, cards = [], failed, again}: AnswerProps) {
  const {t} = useLingui()
  const {textStart, selfStart} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  const confirm = useCardConfirm()
  // Thinking goes before everything else: text, cards or a failure that the block already has are
  // not drawn while it is set.
  if (thinking) {
    return (
      <Text
        role="status"
        style={[a.text_xl, a.leading_snug, styles.inset, textStart, text_contrast_medium]}
      >
        {t`Thinking…`}
      </Text>
    )
  }
  // The three parts don't depend on each other, so an answer that broke off can show its text, its
  // cards and the button together.
  return (
    <View style={[a.gap_md, styles.inset]}>
      {!!text && <VornMarkdown size="xl" text={text} />}
      {cards.length > 0 && <View>{renderVornCards([...cards], confirm)}</View>}
      {failed && (
        <View style={selfStart}>
          <Button label={t`Try again`} color="secondary" size="small" onPress={again}>
            <ButtonText>{t`Try again`}</ButtonText>
          </Button>
        </View>
      )}
    </View>
  )
}

/** People whose names begin with the words. */
export function People({query}: {query: string}) {
  const {row, rtl} = useReading()
  const open = useOpenFromAsk()
  const opts = useModerationOpts()
  const {data = []} = useActorAutocompleteQuery(query, true, MOST_PEOPLE)
  // Without moderation options no profile passes, so nobody shows before the rules are known. With
  // them, a profile drops out when its 'profileList' decision filters it: of six found and two
  // filtered, four stay.
  const people = data.filter(
    profile => opts && !moderateProfile(profile, opts).ui('profileList').filter,
  )
  // The hooks above run even for blank words, so this check is what keeps their result off the
  // screen. It also drops the row where profiles can't be opened, since a pill has nowhere else to
  // lead.
  if (!query.trim() || !people.length || !canOpen('Profile')) return null
  return (
    <View style={[row, a.flex_wrap, a.gap_sm, styles.inset]}>
      {people.map(({did, avatar, displayName, handle}) => (
        <Pill
          key={did}
          avatar={avatar ?? ''}
          label={displayName || handle}
          isRTL={rtl}
          onPress={() => open('Profile', {name: did})}
        />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  mine: {paddingHorizontal: 16, paddingVertical: 6},
  inset: {paddingHorizontal: 16},
})
