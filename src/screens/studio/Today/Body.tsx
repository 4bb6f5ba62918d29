import {useLingui} from '@lingui/react/macro'
import {LoadError} from '@/components/List/LoadError'
import {PersonToday} from './PersonToday'
import {type BodyProps, Coming, NextStep} from './parts'
import {ShopToday} from './ShopToday'

/** The page below its title. */
export function Body({today, ...rest}: BodyProps) {
  const {t} = useLingui()
  switch (today.kind) {
    case 'loading':
      return <Coming />
    case 'failed':
      return (
        <NextStep
          testID="todayFailed"
          title={t`Your day could not be loaded`}
          body={t`Check your connection and try again.`}
          action={t`Try again`}
          onPress={today.retry}
          isRTL={rest.isRTL}
        />
      )
    default:
      return (
        <>
          {today.kind === 'shop' ? (
            <ShopToday today={today} {...rest} />
          ) : (
            <PersonToday today={today} {...rest} />
          )}
          {today.isPartial && (
            <LoadError
              variant="row"
              sentence={t`Some of your day could not be loaded.`}
              onRetry={today.retry}
            />
          )}
        </>
      )
  }
}
