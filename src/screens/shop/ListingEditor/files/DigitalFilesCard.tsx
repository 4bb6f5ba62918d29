import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useIsHere} from '@/base/useIsHere'
import {useOnce} from '@/base/useOnce'
import {Alert} from '@/components/Alert/Alert'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {Download_Stroke2_Corner0_Rounded as Download} from '@/components/icons/Download'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {LoadError} from '@/components/List/LoadError'
import {Loader} from '@/components/Loader/Loader'
import {CardsForFiles} from '@/components/shop/CardsForFiles'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {textOf} from '@/lib/errors/texts'
import type {DigitalAsset} from '@/lib/trade/api/types'
import {useIsInSight} from '@/state/shell/in-sight'
import {
  useAttachDigitalAssetMutation,
  useDigitalAssetsQuery,
  useRemoveDigitalAssetMutation,
} from '@/state/shop/seller/digital-files'
import {usePickFileToSell} from '@/state/shop/seller/usePickFileToSell'
import {FormField, MiniBtn, SectionLabel} from './pieces'

/** The files that buyers of a product get. They are kept at once, without the listing's own saving. */
export function DigitalFilesCard({productId}: {productId: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {data, error, refetch} = useDigitalAssetsQuery(productId)
  const {isBusy, once} = useOnce()
  const attach = useAttachFile(productId)
  const {ask, removing} = useRemoveFile(productId)
  return (
    <View testID="digitalFiles" style={a.gap_md}>
      <SectionLabel icon={Download} label={t`Files for buyers`} />
      <CardsForFiles />
      {data?.length ? (
        <FormField label={t`Buyers download these after they have paid`}>
          <Surface>
            {data.map(file => (
              <File
                key={file.id}
                file={file}
                isBusy={removing === file.id}
                onRemove={() => ask(file)}
              />
            ))}
          </Surface>
        </FormField>
      ) : data ? (
        <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
          {t`Add what buyers download after they have paid.`}
        </Text>
      ) : error ? (
        <LoadError
          variant="row"
          sentence={t`The files could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <Loading rows={1} subtitle />
      )}
      <Button
        label={t`Add a file`}
        color="secondary"
        size="small"
        disabled={isBusy}
        onPress={() => once(attach)}
      >
        <ButtonIcon icon={isBusy ? Loader : Plus} position="left" />
        <ButtonText>{isBusy ? t`Adding the file…` : t`Add a file`}</ButtonText>
      </Button>
    </View>
  )
}

function File(props: {file: DigitalAsset; isBusy: boolean; onRemove: () => void}) {
  const {t, i18n} = useLingui()
  const {file, isBusy, onRemove} = props
  const name = file.fileName || t`Unnamed file`
  const size = i18n.number(file.size / 1_048_576, {
    minimumFractionDigits: 1,
    maximumFractionDigits: 1,
  })
  const holders = file.grantCount ?? 0
  const details = [
    file.size > 0 && t`${size} MB`,
    holders > 0 && t`${plural(holders, {one: '# buyer has it', other: '# buyers have it'})}`,
  ]
  return (
    <Row
      title={name}
      subtitle={details.filter(Boolean).join(' · ')}
      trailing={
        <MiniBtn
          danger
          label={t`Remove`}
          spokenLabel={t`Remove ${name}`}
          disabled={isBusy}
          onPress={onRemove}
        />
      }
    />
  )
}

function useAttachFile(productId: string) {
  const {t} = useLingui()
  const attach = useAttachDigitalAssetMutation(productId)
  const pick = usePickFileToSell()
  return async () => {
    const file = await pick()
    if (!file) return
    try {
      const {grantsBackfilled: buyers = 0} = (await attach(file)) ?? {}
      Toast.show(
        buyers > 0
          ? t`${plural(buyers, {
              one: '# earlier buyer has the file now',
              other: '# earlier buyers have the file now',
            })}`
          : t`The file is added`,
        {type: 'success'},
      )
    } catch (error) {
      Toast.showError(error, textOf(error, t`The file could not be added. Please try again.`))
    }
  }
}

/** Asks before a file is removed, and once more when buyers turn out to hold it. */
function useRemoveFile(productId: string) {
  const {t} = useLingui()
  const {mutateAsync, isPending, variables} = useRemoveDigitalAssetMutation(productId)
  const isHere = useIsHere(useIsInSight())

  const confirm = (text: string, action: string, remove: () => void) =>
    Alert.alert(t`Remove this file?`, text, [
      {text: t`Cancel`, style: 'cancel'},
      {text: action, style: 'destructive', onPress: remove},
    ])

  const remove = (assetId: string, force: boolean) =>
    void mutateAsync({assetId, force}).then(
      () => Toast.show(t`The file is removed`, {type: 'success'}),
      error => {
        const isHeld = (error as {status?: number}).status === 409
        if (isHeld && !force && isHere()) {
          const text = t`Buyers have this file. They would lose it.`
          confirm(text, t`Remove anyway`, () => remove(assetId, true))
        } else {
          const text = t`The file could not be removed. Please try again.`
          Toast.showError(error, textOf(error, text))
        }
      },
    )

  return {
    removing: isPending ? variables.assetId : undefined,
    ask({id, fileName, grantCount: holders = 0}: DigitalAsset) {
      const name = fileName || t`Unnamed file`
      if (holders > 0) {
        const text = t`${plural(holders, {
          one: `# buyer has “${name}” and would lose it.`,
          other: `# buyers have “${name}” and would lose it.`,
        })}`
        confirm(text, t`Remove anyway`, () => remove(id, true))
      } else confirm(t`Buyers will not get “${name}” any more.`, t`Remove`, () => remove(id, false))
    },
  }
}
