/*
 * Turns the story lists into chips keyed by their id, with one more action that starts a new list.
 */
import {useLingui} from '@lingui/react/macro'
import {ChoiceChips} from '@/components/controls/ChoiceChips'
import {atoms as a} from '@/components/theme'
import type {StoryList} from '@/lib/stories/api/stories'

interface Props {
  lists: StoryList[]
  chosen: string
  onChoose: (id: string) => void
  onNew: () => void
}

/** The lists to choose from, and the way to a new one. */
export function ListChips({lists, chosen, onChoose, onNew}: Props) {
  const {t} = useLingui()
  // The close friends list goes by a translated name, whatever name it carries; other lists show
  // their own.
  const choices = lists.map(({id, name, type}) => ({
    key: id,
    name: type === 'close_friends' ? t`Close friends` : name,
  }))
  const more = {label: t`New list`, onPress: onNew}
  return (
    <ChoiceChips
      size="medium"
      choices={choices}
      chosen={chosen}
      onChoose={onChoose}
      more={more}
      style={a.pt_sm}
    />
  )
}
