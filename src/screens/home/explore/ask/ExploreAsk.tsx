import {ExploreResults} from '../ExploreResults'
import {AskStage} from './AskStage'

interface Props {
  active: boolean
  /** What Home's head covers. */
  top: number
}

/** What can lie over the explore page: a conversation with the assistant, and over it what was searched for. */
export const ExploreAsk = (props: Props) => (
  <>
    <AskStage {...props} />
    <ExploreResults {...props} />
  </>
)
