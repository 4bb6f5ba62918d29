import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {SheetSwitchRow} from '@/components/MirvakSheet'
import type {OfferLine} from '@/lib/business/draft/draft'
import {useCurrency} from '@/state/business/useCurrency'
import {useHaptics} from '@/state/preferences/useHaptics'
import {Ask} from '../Ask'
import {LoadFailed} from '../pieces/LoadFailed'
import {PriceNote} from '../pieces/PriceNote'
import {PriceRow} from '../pieces/PriceRow'
import {StepLoader} from '../pieces/StepLoader'

interface Props {
  offers: OfferLine[]
  country: string | null
  loading: boolean
  failed?: boolean
  onRetry: () => void
  onChange: (offers: OfferLine[]) => void
}

export function OfferStep({offers, country, loading, failed = false, onRetry, onChange}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const currency = useCurrency(country)
  const offered = offers.filter(({on}) => on)
  const missing = !offered.length
    ? t`Turn on what you offer, at least one thing.`
    : offered.some(({take}) => !take)
      ? t`Some of it has no price yet.`
      : null
  return (
    <Ask
      question={t`What do you offer?`}
      note={t`Keep what fits, and say what you want to get for it.`}
    >
      {loading ? (
        <StepLoader />
      ) : failed && !offers.length ? (
        <LoadFailed words={t`The offers could not be loaded.`} onRetry={onRetry} />
      ) : (
        <>
          {offers.map((offer, at) => {
            const {key, title, take, on} = offer
            const change = (changes: Partial<OfferLine>) =>
              onChange(offers.with(at, {...offer, ...changes}))
            return (
              <View key={key} testID={`wizardOffer-${key}`}>
                <SheetSwitchRow
                  label={title}
                  hint={t`Whether you offer ${title}`}
                  value={on}
                  onChange={next => {
                    haptic('Light')
                    change({on: next})
                  }}
                />
                {on && (
                  <PriceRow
                    testID={`wizardOfferPrice-${key}`}
                    label={t`Price`}
                    value={take}
                    currency={currency}
                    onChange={price => change({take: price})}
                  />
                )}
              </View>
            )
          })}
          {offers.length > 0 && missing && <PriceNote words={missing} />}
        </>
      )}
    </Ask>
  )
}
