import {useState} from 'react'
import {useAction} from '@/state/home/explore/action'
import {DoStage} from './DoStage'
import {FoodStage} from './FoodStage'
import {RideStage} from './RideStage'
import {StayStage} from './StayStage'
import type {StageProps} from './useTellSending'

/** What carries the current sentence out. */
export function ActionStage({onSending}: Pick<StageProps, 'onSending'>) {
  const now = useAction()
  // The sheet around it takes a moment to leave.
  const [action, setAction] = useState(now)
  if (now && now !== action) setAction(now)
  switch (action?.key) {
    case 'stay':
      return <StayStage action={action} onSending={onSending} />
    case 'ride':
      return <RideStage action={action} onSending={onSending} />
    case 'eat':
      return <FoodStage action={action} onSending={onSending} />
    case 'do':
      return <DoStage action={action} />
    default:
      return null
  }
}
