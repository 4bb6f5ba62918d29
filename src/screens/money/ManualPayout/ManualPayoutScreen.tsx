/*
 * Lists what is owed to sellers who are paid by hand, and opens a sheet to record a payment to one
 * of them. Pressing a row stores its entry and opens the sheet, which closes when the form is done
 * or the administrator dismisses it. A refusal by the server gets a page of its own, apart from
 * other failures to load.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {RefreshControl, View} from 'react-native'
import {Lock_Stroke2_Corner0_Rounded as Lock} from '@/components/icons/Lock'
import {Wallet_Stroke2_Corner0_Rounded as Wallet} from '@/components/icons/Wallet'
import {Error as PageError} from '@/components/List/Error'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {MirvakSheet} from '@/components/MirvakSheet'
import {MoneyShell} from '@/components/money/money-shell/MoneyShell'
import {Empty} from '@/components/notes/Empty'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import type {AdminPayout} from '@/lib/money/api/admin-payouts'
import {useSentTo} from '@/lib/money/payout-countries/words'
import {useAdminPendingPayoutsQuery} from '@/state/money/queries/admin-payouts'
import {ManualPayoutForm} from './ManualPayoutForm'

/** Sellers whom the platform has to pay by hand. Only its administrators are told of them. */
export function ManualPayoutScreen() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {data: waiting, isError, isFetching, error, refetch} = useAdminPendingPayoutsQuery()
  const {refreshing, onRefresh} = usePull(refetch)
  // Kept apart from the chosen entry, so that closing the sheet doesn't empty it at the same
  // moment.
  const [isOpen, setOpen] = useState(false)
  /** The form keeps its entry while it leaves, and begins anew with each opening. */
  const [chosen, setChosen] = useState<{entry: AdminPayout; times: number}>()

  const openForm = (entry: AdminPayout) => {
    // The number is the form's key: the first opening gives 1, the next 2, even for the same
    // seller. A new key mounts a new form, so nothing typed earlier comes back. The entry is kept
    // as it was when pressed, so a list read anew doesn't change it under an open form.
    setChosen(before => ({entry, times: (before?.times ?? 0) + 1}))
    setOpen(true)
  }
  // 403 is the HTTP status for a request that is understood but forbidden. Trying again wouldn't
  // help, so that page offers no retry, unlike the one for other errors.
  const isRefused = (error as {status?: number} | null)?.status === 403
  // A list that was loaded once outlives a failed refresh, and an empty one means everybody is
  // paid. Rows are keyed by seller and currency together, because a seller can be owed in more
  // than one.
  return (
    <>
      <MoneyShell
        title={t`Pay out by hand`}
        testID="manualPayoutScreen"
        refreshControl={
          <RefreshControl
            refreshing={refreshing}
            onRefresh={onRefresh}
            tintColor={atoms.text.color}
            colors={[atoms.text.color]}
          />
        }
      >
        <View style={a.px_lg}>
          {waiting ? (
            waiting.length ? (
              <Surface>
                {waiting.map(entry => (
                  <EntryRow
                    key={`${entry.sellerDid} ${entry.currency}`}
                    entry={entry}
                    onPress={openForm}
                  />
                ))}
              </Surface>
            ) : (
              <Empty icon={Wallet} sentence={t`Everybody is paid.`} />
            )
          ) : isError && !isFetching ? (
            isRefused ? (
              <PageError icon={Lock} title={t`Only for administrators`} />
            ) : (
              <LoadError
                variant="page"
                sentence={t`The payouts could not be loaded`}
                onRetry={() => void refetch()}
              />
            )
          ) : (
            <Surface>
              <Loading rows={4} subtitle />
            </Surface>
          )}
        </View>
      </MoneyShell>
      <MirvakSheet
        open={isOpen}
        onClose={() => setOpen(false)}
        label={t`Record a payment`}
        testID="manualPayoutSheet"
      >
        {chosen && (
          <ManualPayoutForm
            key={chosen.times}
            entry={chosen.entry}
            isOpen={isOpen}
            onDone={() => setOpen(false)}
          />
        )}
      </MirvakSheet>
    </>
  )
}

interface EntryProps {
  entry: AdminPayout
  /**
   * Is given the entry, so one handler serves all rows.
   */
  onPress: (entry: AdminPayout) => void
}

/**
 * A component of its own because it calls a hook for each entry, and hooks can't be called in a
 * loop whose length changes.
 */
function EntryRow({entry, onPress}: EntryProps) {
  const {t} = useLingui()
  const {sellerDid, displayName, amount, currency, details} = entry
  const sentTo = useSentTo(details)
  // The currency in the testID tells two rows of the same seller apart. A missing amount leaves
  // just the currency on the right, while an amount of 0 is written as a price. Without a name the
  // seller's DID is the title.
  return (
    <Row
      testID={`owed-${sellerDid}-${currency}`}
      title={displayName || sellerDid}
      subtitle={sentTo ?? t`Has not said where to send it`}
      subtitleLines="all"
      value={amount === undefined ? currency : writePrice(amount, currency)}
      chevron
      accessibilityHint={t`Records a payment to them`}
      onPress={() => onPress(entry)}
    />
  )
}
