import {MeButton} from './kit'
import {useGamesTabs} from './tabs'

/** One's own face in the head of a page; among the tabs it leads to one's own. */
export function ToMe() {
  const tabs = useGamesTabs()
  return <MeButton onPress={() => tabs?.go('me')} />
}
