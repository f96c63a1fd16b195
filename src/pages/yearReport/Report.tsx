/*
 * Shows a report in its three stages, cover, loading and pages, and is used for drivers and fleets
 * alike. The caller owns the stages, the summary and the pages; this view owns the page that is
 * turned to, the measured size, the music and the sharing. The pager is mounted as soon as the
 * cover is left, so it stands ready below the loading page and slides in when the stage becomes
 * 'report'. The share dialog serves both the link in the header and the card of the end page, told
 * apart by `shared`.
 */
import IconChevronLeft from '@tabler/icons-react-native/IconChevronLeft';
import IconShare from '@tabler/icons-react-native/IconShare2';
import { useEffect, useMemo, useRef, useState, type ReactNode } from 'react';
import { Animated, Image, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ReportSummary } from '@/api/yearReport';
import { ShareModal } from '@/components/dialogs/ShareModal';
import { IconButton } from '@/components/forms/IconButton';
import { useLightStatusBar } from '@/components/page/StatusBarComp';
import type { CapturedViewHandle } from '@/components/pictures/CapturedView';
import { usePhotoActions } from '@/components/pictures/usePhotoActions';
import { prepareFace } from '@/components/useTitleFace';
import { colors } from '@/core/colors';
import { logWarn } from '@/core/log';
import { leaveScreen, type AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { shareWebPage } from '@/core/share';
import { settings } from '@/platform/settings';
import { CARD_PIXELS, EndPage } from './end/EndPage';
import { playBgm } from './music/playBgm';
import { PlayButton } from './music/PlayButton';
import { ReportCard } from './pager/ReportCard';
import { ReportPager } from './pager/ReportPager';
import { highlightTokensOf } from './rules/highlightTokens';
import type { PageId, ReportPage } from './rules/reportPage';
import { EntryPage } from './stages/EntryPage';
import { LoadingPage } from './stages/LoadingPage';
import { useSlideIn } from './stages/useSlideIn';
import type { useStages } from './stages/useStages';

const sharedPage = {
  url: `${settings.webHost}/dv207/`,
  title: '2025·我的年度运营报告',
  description: '一年回顾，等你开启',
};

interface ReportProps {
  navigation: AppNavigation;
  stages: ReturnType<typeof useStages>;
  summary?: ReportSummary;
  /**
   * Must hold at least one page: the last one is read for its badge on every render, and the first
   * one is where a restart leads.
   */
  pages: ReportPage[];
  isFleet?: boolean;
  /** The start waits for something. */
  busy?: boolean;
  /** The user has agreed and wants to see it. */
  onStart: () => void;
  /** What opens over it. */
  children?: ReactNode;
}

/** A year on the road, page by page: its cover, its pages over their scenes and the card at its end. */
export function Report({
  navigation,
  stages,
  summary,
  pages,
  isFleet = false,
  busy = false,
  onStart,
  children,
}: ReportProps) {
  const { stage, progress } = stages;
  const insets = useSafeAreaInsets();
  // Zero until the first layout, which keeps the pager unmounted: its pages are laid out by this
  // height.
  const [size, setSize] = useState({ width: 0, height: 0 });
  // Held here rather than in the pager, because the end page's restart has to set it too.
  const [currentPageId, setPage] = useState<PageId>('intro');
  // What the open share dialog is about; undefined keeps it closed.
  const [shared, setShared] = useState<'page' | 'card'>();
  const card = useRef<CapturedViewHandle>(null);
  const photos = usePhotoActions({ noticeKey: 'TipSaveInvitation' });
  const slideIn = useSlideIn(stage === 'report');
  // Kept the same between renders, like `space` below, since `ReportCard` is memoized and a new
  // array would render it again.
  const highlightTokens = useMemo(() => highlightTokensOf(summary), [summary]);
  useLightStatusBar(true);
  // The effect hands back what `playBgm` returns, so the music ends when the report unmounts. The
  // empty list keeps it to one player through all stages.
  useEffect(() => playBgm(require('@/assets/music/year_report_background.mp3')), []);
  useReadyMade(stage !== 'entry', pages);

  const header = insets.top + HEADER;
  // The top lies between the header's end and 12 points below it. At scale 1, a height of 812 with
  // an inset of 44 gives a header of 100; 8 % would be 64.96, so the top is 100. With a height of
  // 1300 and no inset, 104 is cut to 56 + 12 = 68. The bottom is at least 16: an inset of 34 makes
  // it 46.
  const space = useMemo(
    () => ({
      height: size.height,
      // The first line keeps clear of the header's icons, also under a notch.
      top: Math.min(header + getScaleWidth(12), Math.max(header, 0.08 * size.height)),
      bottom: Math.max(insets.bottom + getScaleWidth(12), getScaleWidth(16)),
    }),
    [size.height, header, insets.bottom],
  );

  // The ref is filled only while the end page is mounted. That holds here because both callers use
  // it only when `shared` is 'card', which that page alone sets.
  const capture = () => card.current!.capture(...CARD_PIXELS);
  // The card is passed on as a function, so the picture is taken by the photo actions and not
  // before. The link needs no picture; if sharing it fails, this is logged and the user sees no
  // message from here.
  const share = (scene: 0 | 1) => {
    if (shared === 'card') return void photos.share(capture, scene);
    shareWebPage(sharedPage, scene, { largeSign: true }).catch((error) => logWarn('[report]', error));
  };

  // Later children lie above earlier ones: the header stays usable over every stage, and the
  // dialogs cover the header. 'box-none' lets touches between the icons through to the page below.
  return (
    <View testID="report" style={styles.report} onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}>
      {stage !== 'entry' && size.height > 0 && (
        <Animated.View style={[StyleSheet.absoluteFill, slideIn]}>
          <ReportPager
            pages={pages}
            currentPageId={currentPageId}
            setPage={setPage}
            height={size.height}
            isOpen={stage === 'report'}
            renderPage={(page, shown) =>
              page.id === 'end' ? (
                <EndPage
                  ref={card}
                  page={page}
                  space={space}
                  busy={photos.busy}
                  onRestart={() => setPage(pages[0].id)}
                  onShare={async () => (await photos.isAllowed()) && setShared('card')}
                />
              ) : (
                <ReportCard page={page} space={space} highlightTokens={highlightTokens} {...shown} />
              )
            }
          />
        </Animated.View>
      )}
      {stage === 'entry' && (
        <EntryPage
          isFleet={isFleet}
          busy={busy}
          onStart={onStart}
          onRead={(page) => navigation.navigate(page)}
        />
      )}
      {stage === 'loading' && <LoadingPage width={size.width} progress={progress} />}
      <View style={[styles.header, { top: insets.top }]} pointerEvents="box-none">
        <IconButton label="返回" size={ICON} onPress={() => leaveScreen(navigation)}>
          <IconChevronLeft size={ICON} color={colors.white} />
        </IconButton>
        <View style={styles.right} pointerEvents="box-none">
          <PlayButton />
          <IconButton label="分享" size={ICON} onPress={() => setShared('page')}>
            <IconShare size={ICON} color={colors.white} />
          </IconButton>
        </View>
      </View>
      {children}
      <ShareModal
        visible={!!shared}
        onClose={() => setShared(undefined)}
        onShare={share}
        onSave={shared === 'card' ? () => void photos.save(capture) : undefined}
      />
      {photos.notice}
    </View>
  );
}

/** What the last pages need is fetched while the user reads the first. */
function useReadyMade(isWanted: boolean, pages: ReportPage[]) {
  // Runs when the cover is left, not on opening, so a user who never starts causes no download.
  // The closing words of the 'outro' page are set in this face.
  useEffect(() => {
    if (!isWanted) return;
    void prepareFace('DingTalk-JinBuTi');
  }, [isWanted]);
  const badge = pages[pages.length - 1].badges?.[0];
  // Depends on the two addresses and not on the badge, so pages that are rebuilt with the same
  // pictures fetch nothing again. A failed fetch is ignored, since the end page loads the pictures
  // by their addresses anyway.
  useEffect(() => {
    if (!isWanted) return;
    for (const address of [badge?.icon, badge?.image]) if (address) Image.prefetch(address).catch(() => {});
  }, [isWanted, badge?.icon, badge?.image]);
}

const ICON = getScaleWidth(24);
/** From the status bar to the first line. */
const HEADER = getScaleWidth(56);

/**
 * The header is taken out of the flow, so it uses up no height; pages keep clear of it through
 * `space.top`, which counts the same `HEADER`.
 */
const styles = StyleSheet.create({
  report: { flex: 1, backgroundColor: '#0C1C2C', overflow: 'hidden' },
  header: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: HEADER,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: getScaleWidth(16),
  },
  right: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(10) },
});
