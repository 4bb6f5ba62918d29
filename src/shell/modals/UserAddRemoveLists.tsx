import {Trans, useLingui} from '@lingui/react/macro'
import {Suspense} from 'react'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {useDialogControl} from '@/components/Dialog'
import {ErrorMessage} from '@/components/feeds/errors/ErrorMessage'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {late} from '@/components/late'
import {Text} from '@/components/legacy-theme/Text'
import {usePalette} from '@/components/legacy-theme/theme'
import {MyLists} from '@/components/lists/MyLists'
import {atoms as a} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {sanitizeHandle} from '@/lib/strings/handles'
import {useMembershipsOfQuery} from '@/state/lists/queries/memberships'
import {closeModal} from '@/state/shell/modals'
import {ListItem} from './ListItem'

const CreateOrEditListDialog = late(
  () => import('@/components/lists/CreateOrEditListDialog'),
  'CreateOrEditListDialog',
)

export const snapPoints = ['fullscreen']

export interface Props {
  /** The DID of the account that is put into lists. */
  subject: string
  handle: string
  displayName?: string
  onAdd?: (listUri: string) => void
  onRemove?: (listUri: string) => void
}

/** Puts an account into the user's own lists, or takes it out of them. */
export function Component({subject, handle, displayName, onAdd, onRemove}: Props) {
  const {t} = useLingui()
  const newList = useDialogControl({loadsLater: true})
  const {border, text} = usePalette('default')
  // What is only read while a row is drawn would tell nobody that it has come.
  const {data, isError, error, refetch} = useMembershipsOfQuery(subject)
  const name = sanitizeDisplayName(displayName) || sanitizeHandle(handle, '@')
  return (
    <View testID="listAddRemoveUserModal" style={a.flex_1}>
      <Text
        accessibilityRole="header"
        type="lg-bold"
        lineHeight={1.2}
        numberOfLines={2}
        style={[text, a.text_center, a.px_xl, a.py_lg, {fontSize: 22}]}
      >
        <Trans>Update {name} in lists</Trans>
      </Text>
      <View style={[a.flex_1, a.border_t, border]}>
        {isError ? (
          <ErrorMessage message={cleanError(error)} onPressTryAgain={() => void refetch()} />
        ) : (
          <MyLists
            filter="all"
            renderItem={(list, index) => (
              <ListItem
                index={index}
                list={list}
                memberships={data}
                subject={subject}
                handle={handle}
                onAdd={onAdd}
                onRemove={onRemove}
              />
            )}
          />
        )}
      </View>
      <View style={[a.p_lg, a.gap_sm, a.border_t, border]}>
        <Button
          testID="newListBtn"
          label={t`New list`}
          size="large"
          color="secondary"
          onPress={newList.open}
        >
          <ButtonIcon icon={Plus} position="left" />
          <ButtonText>{t`New list`}</ButtonText>
        </Button>
        <Button
          testID="doneBtn"
          label={t`Done`}
          size="large"
          color="primary"
          onPress={() => closeModal()}
        >
          <ButtonText>{t`Done`}</ButtonText>
        </Button>
      </View>
      <Suspense>
        <CreateOrEditListDialog control={newList} />
      </Suspense>
    </View>
  )
}
