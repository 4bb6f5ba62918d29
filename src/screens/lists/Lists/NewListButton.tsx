/*
 * Pairs a button with the dialog that it opens, and moves on to the list as soon as the dialog
 * reports it as saved. The purpose goes straight to the dialog, so the same button serves curated
 * and moderation lists.
 */
import {useLingui} from '@lingui/react/macro'
import {Suspense} from 'react'
import {AtUri} from '@/atproto/ids/at-uri'
import type {ListPurpose} from '@/atproto/lexicon/graph'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {useDialogControl} from '@/components/Dialog'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {late} from '@/components/late'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/**
 * Imported apart from the button. The Suspense around it has no fallback, so nothing stands in for
 * it meanwhile.
 */
const CreateOrEditListDialog = late(
  () => import('@/components/lists/CreateOrEditListDialog'),
  'CreateOrEditListDialog',
)

/** Makes a list, and opens it. */
export function NewListButton({purpose}: {purpose: ListPurpose}) {
  const {t} = useLingui()
  const control = useDialogControl({loadsLater: true})
  const navigation = useNavigationDeduped()
  const openList = (uri: string) => {
    // The route wants two parts of the URI: whose repository it is, and the record's key.
    const {host, rkey} = new AtUri(uri)
    navigation.push('ProfileList', {name: host, rkey})
  }
  return (
    <>
      <Button
        testID="newListBtn"
        label={t`New list`}
        size="small"
        color="secondary"
        onPress={control.open}
      >
        <ButtonIcon icon={Plus} position="left" />
        <ButtonText>{t`New list`}</ButtonText>
      </Button>
      <Suspense>
        <CreateOrEditListDialog control={control} purpose={purpose} onSave={openList} />
      </Suspense>
    </>
  )
}
