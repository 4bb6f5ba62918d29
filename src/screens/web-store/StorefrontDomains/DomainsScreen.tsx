/*
 * Lists the web addresses of a shop and lets the seller add, check and remove them. The query
 * feeds the list, and useOneOpen holds which card is unfolded. The sheet at the end hands the id
 * of a new name to setOpenId, so that its card is the open one. Checking and removing use one hook
 * each for the whole list, which is why their busy flags reach every card at once.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {AddRow} from '@/components/controls/AddRow'
import * as Dialog from '@/components/Dialog'
import {Globe_Stroke2_Corner0_Rounded as Globe} from '@/components/icons/Globe'
import {MirvakAdd} from '@/components/icons/MirvakAdd'
import {Empty} from '@/components/notes/Empty'
import {ShortList} from '@/components/shop/seller-list/ShortList'
import {useRemove} from '@/components/shop/seller-list/useRemove'
import {HeadButton, StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen, useIsHosted} from '@/components/studio/StudioScreen/StudioScreen'
import {Surface} from '@/components/studio-kit/Surface'
import {writtenHost} from '@/lib/links/written-host'
import {forceLTR} from '@/lib/strings/text'
import {useInFront} from '@/state/studio/rooms/tab-focus'
import {useDomainsQuery, useRemoveDomainMutation} from '@/state/web-store/queries/domains'
import {useCheck} from '@/state/web-store/useCheck'
import {AddDomainSheet} from './AddDomainSheet'
import {DomainCard} from './DomainCard'
import {HelpStep} from './pieces'
import {useOneOpen} from './useOneOpen'

/** The names of their own under which sellers show their web store. */
export function DomainsScreen() {
  const {t} = useLingui()
  // Decides where the button for adding stands: in the head of the screen, or, when hosted, in a
  // row above the list. Both carry the same testID, so they must not be drawn together.
  const isHosted = useIsHosted()
  const query = useDomainsQuery(useInFront())
  const control = Dialog.useDialogControl()
  // The ids have to be in the order in which the cards are drawn, because toggle compares
  // positions. With a, b and c in the list and a open, pressing c finds 0 < 2, so the list scrolls
  // to c once it has its new place. Until there is data, the ids are an empty list.
  const {openId, setOpenId, toggle, scrollRef, onLayoutOf} = useOneOpen(
    (query.data ?? []).map(({id}) => id),
  )
  // While one name is being checked, the check button is locked on every card that has one, not
  // only on the card that was pressed.
  const check = useCheck()
  const removal = useRemoveDomainMutation()
  // The words for the question and for both outcomes are given at each call, since the message
  // names the domain.
  const remove = useRemove(removal.mutateAsync)
  const label = t`Add a web address`

  return (
    <StudioScreen testID="domainsScreen">
      <StudioHead
        title={t`Web address`}
        buttons={
          !isHosted && (
            <HeadButton testID="addDomain" icon={MirvakAdd} label={label} onPress={control.open} />
          )
        }
      />
      <ShortList
        query={query}
        failure={t`Your web addresses could not be loaded.`}
        top={isHosted && <AddRow testID="addDomain" label={label} onPress={control.open} />}
        empty={
          <Empty
            icon={Globe}
            sentence={t`Give your shop a name of its own on the web, such as shop.example.com.`}
            action={{label, onPress: control.open, primary: true}}
          />
        }
        below={<Help />}
        scrollRef={scrollRef}
      >
        {domain => (
          <View onLayout={onLayoutOf(domain.id)}>
            <DomainCard
              domain={domain}
              isOpen={openId === domain.id}
              onToggle={() => toggle(domain.id)}
              isChecking={check.isBusy}
              onCheck={() => check.run(domain.id)}
              isRemoving={removal.isPending}
              onRemove={() =>
                remove(domain.id, {
                  title: t`Remove this web address?`,
                  message: t`${forceLTR(writtenHost(domain.domain))} no longer leads to your shop.`,
                  yes: t`Remove`,
                  done: t`The web address is removed`,
                  failed: t`The web address could not be removed.`,
                })
              }
            />
          </View>
        )}
      </ShortList>
      <AddDomainSheet control={control} onAdded={setOpenId} />
    </StudioScreen>
  )
}

/**
 * The steps have a fixed order, so their position can serve as the key. It starts at 0, and one is
 * added for the number that is shown.
 */
function Help() {
  const {t} = useLingui()
  const steps = [
    t`Choose a name that you own, such as shop.example.com.`,
    t`Add it here, and copy its two records to where you manage the name.`,
    t`Come back and check. It can take a few hours before new records are seen everywhere.`,
  ]
  return (
    <Surface title={t`How it works`}>
      {steps.map((text, at) => (
        <HelpStep key={at} n={at + 1} text={text} />
      ))}
    </Surface>
  )
}
