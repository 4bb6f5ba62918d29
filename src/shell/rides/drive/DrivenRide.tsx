import {useLingui} from '@lingui/react/macro'
import {useOnce} from '@/base/useOnce'
import * as Prompt from '@/components/Prompt'
import {GoButton, NextOrInstead, QuietButton} from '@/components/rides/courier/buttons'
import {Card} from '@/components/rides/courier/Card'
import {Facts} from '@/components/rides/courier/Facts'
import {TwoPlaces} from '@/components/rides/courier/TwoPlaces'
import {moneyText} from '@/components/studio-kit/Money'
import {RIDE_STAGES, type Ride, type RideStage} from '@/lib/rides/api/ride'
import {drivenTitle} from '@/lib/rides/drive/titles'
import {placesOfRide} from '@/lib/rides/places'
import type {DriveProps} from './DrivePage'

/** The ride that this driver drives, with its next step. */
export function DrivenRide({desk, ride}: Pick<DriveProps, 'desk'> & {ride: Ride}) {
  const {t, i18n} = useLingui()
  const prompt = Prompt.usePromptControl()
  // The button is the next step's by the time of a second tap.
  const {isBusy, once} = useOnce({rests: 600})
  const {title, next, label} = useStage(ride.status)
  const {pickup, drop} = placesOfRide(ride)
  const {fare, currency = ''} = ride
  const isTrip = ride.status === 'on_trip'
  const move = (stage: RideStage | 'cancel') => once(() => desk.moveOn(stage))
  return (
    <Card testID={`driven-${ride.status}`}>
      <Facts
        title={title}
        from={pickup}
        to={drop}
        price={fare === undefined ? undefined : moneyText(fare, currency, i18n.locale).shown}
      />
      <TwoPlaces pickup={pickup} drop={drop} opens />
      <NextOrInstead
        next={
          <GoButton
            testID="driveMove"
            label={label}
            hint={t`The rider sees it at once`}
            busy={isBusy}
            onPress={() => move(next)}
          />
        }
        instead={
          <QuietButton
            testID="driveCancel"
            label={t`Cancel`}
            hint={t`Asks first`}
            busy={isBusy}
            danger
            onPress={prompt.open}
          />
        }
      />
      <Prompt.Basic
        control={prompt}
        title={isTrip ? t`End this trip early?` : t`Cancel this ride?`}
        description={
          isTrip ? t`Your rider is in the car.` : t`Your rider has to look for another driver.`
        }
        confirmButtonCta={isTrip ? t`End it` : t`Cancel the ride`}
        confirmButtonColor="negative"
        cancelButtonCta={t`Keep it`}
        onConfirm={() => move('cancel')}
      />
    </Card>
  )
}

function useStage(status: string): {title: string; next: RideStage; label: string} {
  const {t} = useLingui()
  const next = RIDE_STAGES[RIDE_STAGES.indexOf(status as RideStage) + 1] ?? 'done'
  const title = t(drivenTitle(status))
  switch (status) {
    case 'accepted':
      return {title, next, label: t`I am on my way`}
    case 'arriving':
      return {title, next, label: t`I have arrived`}
    case 'waiting':
      return {title, next, label: t`Start the trip`}
    default:
      return {title, next: 'done', label: t`End the trip`}
  }
}
