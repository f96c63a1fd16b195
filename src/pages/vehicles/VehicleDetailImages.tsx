import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ListRefresh } from '@/components/lists/ListRefresh';
import { Page } from '@/components/page/Page';
import { setStatusBarType } from '@/components/page/StatusBarComp';
import { TopBar } from '@/components/page/TopBar';
import { PictureViewer } from '@/components/pictures/PictureViewer';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAnswer } from '@/core/useAnswer';
import { loadCatalogue } from '@/services/catalogue';
import { placeOf, typesOf, typeTitles } from './gallery/catalogue';
import { mosaicOf } from './gallery/mosaic';
import { PictureRow } from './gallery/PictureRow';
import { VehicleTypeSubTitle, VehicleTypeTitle } from './gallery/titles';

/** Pictures taken of the maker's vehicles, by series and type. */
export default function VehicleDetailImages({ navigation, route }: ScreenProps<'VehicleDetailImages'>) {
  const typeId = route.params?.data?.vehicleTypeId;
  const [place, setPlace] = useState({ series: 0, type: 0 });
  const [isViewing, setIsViewing] = useState(false);
  const [viewed, setViewed] = useState('');

  const { data: catalogue = [] } = useAnswer(loadCatalogue, '', {
    onAnswer: (loaded) => loaded && setPlace(placeOf(loaded, typeId)),
    onFailed: () => showToast('请求出错'),
  });

  useFocusEffect(
    useCallback(() => {
      setStatusBarType({ isLight: false, route: 'discover', focus: true });
      return () => setStatusBarType({ isLight: false, route: 'discover', focus: false });
    }, []),
  );

  const series = catalogue[place.series];
  const types = typesOf(series);
  const rows = mosaicOf(types[place.type]?.detailUrlList ?? []);
  const view = (picture: string) => {
    setViewed(picture);
    setIsViewing(true);
  };

  return (
    <Page style={styles.page}>
      <TopBar navigation={navigation} />
      {catalogue.length > 0 && (
        <View style={styles.series}>
          <VehicleTypeTitle
            titles={catalogue.map(({ vehicleTypeName }) => vehicleTypeName ?? '')}
            selected={place.series}
            onSelect={(index) => setPlace({ series: index, type: 0 })}
          />
        </View>
      )}
      {types.length > 0 && (
        <VehicleTypeSubTitle
          titles={typeTitles(series)}
          selected={place.type}
          onSelect={(index) => setPlace({ ...place, type: index })}
        />
      )}
      <ScrollView
        key={`${place.series} ${place.type}`}
        showsVerticalScrollIndicator={false}
        refreshControl={<ListRefresh refreshing={false} />}
        contentContainerStyle={styles.pictures}
      >
        {rows.map((row, index) => (
          <PictureRow key={index} row={row} onPress={view} />
        ))}
      </ScrollView>
      <PictureViewer open={isViewing} picture={viewed} onClose={() => setIsViewing(false)} />
    </Page>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: colors.white },
  // Beside the back arrow.
  series: { height: getScaleWidth(50), marginTop: -getScaleWidth(50), marginLeft: getScaleWidth(44) },
  pictures: { paddingBottom: getScaleWidth(10) },
});
