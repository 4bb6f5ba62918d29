import {useLingui} from '@lingui/react/macro'
import {type ReactNode, Suspense, useState} from 'react'
import {useDrawn} from '@/base/useDrawn'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {Pizza_Stroke2_Corner0_Rounded as Pizza} from '@/components/icons/Pizza'
import {LoadError} from '@/components/List/LoadError'
import {late} from '@/components/late'
import {openEatOrder} from '@/state/food/food-page'
import {useBookedRides} from '@/state/rides/booked'
import {useMayWork} from '@/state/rides/drive/online'
import {openDrivePage} from '@/state/rides/drive/open'
import {useHasArrived} from '@/state/rides/last-ride'
import {useLiveJob} from '@/state/rides/live-job'
import {openInFront} from '@/state/shell/islands/open-from-island'
import {type DayPart, DayParts} from './DayParts'
import type {ErrandUnderWay} from './ErrandWatch'
import type {MealUnderWay} from './MealWatch'
import {PersonToday} from './PersonToday'
import {type BodyProps, NextStep} from './parts'
import {BookedRideLine, RideLine} from './RideLine'
import {ShopToday} from './ShopToday'
import {UnderWay} from './UnderWay'
import {usePrices} from './usePrices'
import {useServed} from './useServed'

const ErrandWatch = late(() => import('./ErrandWatch'), 'ErrandWatch')
const MealWatch = late(() => import('./MealWatch'), 'MealWatch')

/** A line for each of them. What takes the place of another, as a rider does of waiting for one, stands where that did. */
const linesOf = <Thing,>(
  key: string,
  things: readonly Thing[] | undefined,
  draw: (thing: Thing) => ReactNode,
): DayPart[] =>
  things
    ? things.map((thing, at) => ({key: `${key}${at}`, isThere: true, node: draw(thing)}))
    : [{key, isThere: undefined}]

/** The page below its doors: first what is on its way to the user at this moment. */
export function Body(props: BodyProps) {
  const {t} = useLingui()
  const isDrawn = useDrawn()
  const isRiding = useLiveJob() !== null
  const hasArrived = useHasArrived()
  const booked = useBookedRides()
  const [meals, setMeals] = useState<MealUnderWay[]>()
  const mayWork = useMayWork()
  const [errands, setErrands] = useState<ErrandUnderWay[]>()
  const underWay: DayPart[] = [
    ...linesOf('errand', mayWork ? errands : [], ({kind, line, isCourier}) => (
      <UnderWay
        testID="todayErrandLine"
        icon={kind === 'ride' ? Car : Pizza}
        line={line}
        hint={t`Shows where to go`}
        onPress={isCourier ? () => openInFront('Courier', undefined) : openDrivePage}
      />
    )),
    // One for later that begins stands where it was waited for.
    ...linesOf('ride', isRiding || hasArrived ? ['now' as const, ...booked] : booked, ride =>
      ride === 'now' ? <RideLine /> : <BookedRideLine ride={ride} />,
    ),
    ...linesOf('meal', meals, ({id, line}) => (
      <UnderWay
        testID="todayMealLine"
        icon={Pizza}
        line={line}
        hint={t`Opens your order`}
        onPress={() => openEatOrder(id)}
      />
    )),
  ]
  const prices = usePrices(props.today, props.isRTL)
  const served = useServed(props.now, props.isRTL)
  // The meals that stand above are not among the orders once more.
  const {today} = props
  const day =
    meals?.length && today.kind === 'person' && today.orders
      ? {...today, orders: today.orders.filter(({id}) => meals.every(meal => meal.id !== id))}
      : today
  return (
    <>
      <Suspense fallback={null}>{isDrawn && <MealWatch onTold={setMeals} />}</Suspense>
      <Suspense fallback={null}>
        {isDrawn && mayWork && <ErrandWatch onTold={setErrands} />}
      </Suspense>
      <Day {...props} today={day} before={[...underWay, ...served, prices]} />
    </>
  )
}

function Day({today, before, ...rest}: BodyProps & {before: DayPart[]}) {
  const {t} = useLingui()
  switch (today.kind) {
    case 'loading':
      return (
        <DayParts
          parts={[...before, {key: 'day', isThere: undefined, node: null}]}
          isPulled={rest.isPulled}
        />
      )
    case 'failed': {
      const node = (
        <NextStep
          testID="todayFailed"
          title={t`Your day could not be loaded`}
          body={t`Check your connection and try again.`}
          action={t`Try again`}
          onPress={today.retry}
          isRTL={rest.isRTL}
        />
      )
      return (
        <DayParts
          parts={[...before, {key: 'failed', isThere: true, node}]}
          isPulled={rest.isPulled}
        />
      )
    }
    default: {
      const lost: DayPart = {
        key: 'lost',
        isThere: today.isPartial,
        node: (
          <LoadError
            variant="row"
            sentence={t`Some of your day could not be loaded.`}
            onRetry={today.retry}
          />
        ),
      }
      const around = {before, after: [lost]}
      return today.kind === 'shop' ? (
        <ShopToday today={today} {...around} {...rest} />
      ) : (
        <PersonToday today={today} {...around} {...rest} />
      )
    }
  }
}
