/*
 * Shows the monthly tiers of the signed-in account inside a sheet, or the way to set them up.
 * Three cases are told apart in order: no data gives loading rows or a retry, an empty list gives
 * Setup, and a filled list gives a row for each tier. The hooks, with the sheet's heading among
 * them, come before the first return, because React needs them in the same order on every render.
 */
import {useLingui} from '@lingui/react/macro'
import {useOnce} from '@/base/useOnce'
import {Star_Stroke2_Corner0_Rounded as Star} from '@/components/icons/Star'
import {LoadError} from '@/components/List/LoadError'
import {
  SheetButton,
  SheetGroup,
  SheetNoteText,
  SheetRow,
  SheetScroll,
  useSheetHead,
} from '@/components/MirvakSheet'
import {Loading} from '@/components/studio-kit/Loading'
import * as Toast from '@/components/Toast'
import {dollars} from '@/state/money/store-purchases/store'
import {useSession} from '@/state/session'
import {askFirst} from '@/state/shell/ask-first'
import {useTellFailure} from '@/state/shell/tell-failure'
import {
  useSubscriptionTiersQuery,
  useSureSetupTiersMutation,
} from '@/state/subscriptions/queries/creators'

/** What a creator's followers can pay each month, and the way to begin with it. */
export function MonthlySupport() {
  const {t} = useLingui()
  const did = useSession().currentAccount?.did
  const {data: tiers, isError, isFetching, refetch} = useSubscriptionTiersQuery(did)
  useSheetHead(t`Monthly support`)
  // Missing data and an empty list are different things: undefined stops here, [] goes on to
  // Setup. The error shows only while nothing is being fetched, so a retry brings the loading rows
  // back.
  if (!tiers)
    return (
      <SheetScroll fit>
        {isError && !isFetching ? (
          <LoadError
            variant="row"
            sentence={t`The subscriptions could not be loaded.`}
            onRetry={() => void refetch()}
          />
        ) : (
          <Loading rows={3} />
        )}
      </SheetScroll>
    )
  // Only a loaded list gets this far, so nobody is offered the set-up while their tiers are still
  // on the way.
  if (!tiers.length) return <Setup />
  return (
    <SheetScroll fit>
      <SheetNoteText>{t`The star on your profile leads people to it.`}</SheetNoteText>
      <SheetGroup>
        {tiers.map(({id, name, priceUsd}) => {
          const price = dollars(priceUsd)
          return <SheetRow key={id} icon={Star} label={name} note={t`${price} every month`} />
        })}
      </SheetGroup>
    </SheetScroll>
  )
}

function Setup() {
  const {t} = useLingui()
  const {isBusy, once} = useOnce()
  const {mutateAsync: setUp} = useSureSetupTiersMutation()
  const {fail} = useTellFailure(words => Toast.show(words, {type: 'error'}))
  // Question and request make one promise, which the button hands to once as a whole. The isBusy
  // of the same hook disables the button.
  const ask = async () => {
    const isWanted = await askFirst({
      title: t`Offer monthly support?`,
      message: t`Everybody who opens your profile sees it. It can’t be taken back in the app.`,
      no: t`Not now`,
      yes: t`Offer it`,
    })
    // A no ends here and sends nothing. A failed request goes to fail, which was given the error
    // toast to speak through.
    if (isWanted) await setUp().catch(fail)
  }
  return (
    <SheetScroll fit>
      <SheetNoteText>
        {t`People who like what you do can pay you something each month.`}
      </SheetNoteText>
      <SheetButton
        testID="offerSupport"
        tone="strong"
        label={t`Offer monthly support`}
        disabled={isBusy}
        onPress={() => once(ask)}
      />
    </SheetScroll>
  )
}
