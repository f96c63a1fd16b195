/*
 * Ties the choice of a vehicle to the shared report view. The start waits for the approved
 * vehicles and then either opens the chooser or begins at once; the chosen vin decides which
 * summary is requested, and the pages are rebuilt whenever that summary changes. `stages` is
 * shared by the summary's loading and the view, so both follow the same stage.
 */
import { useMemo, useState } from 'react';
import { reqSummaryDriver } from '@/api/yearReport';
import type { ScreenProps } from '@/core/navigation';
import { useAction } from '@/core/useAction';
import { useReportVehicles } from './chooser/useReportVehicles';
import { VehiclesModal } from './chooser/VehiclesModal';
import { Report } from './Report';
import { buildReportPages } from './rules/driverPages';
import { useStages } from './stages/useStages';
import { useSummary } from './stages/useSummary';

/** A driver's year with one of his vehicles. */
export default function DriverReport({ navigation }: ScreenProps<'DriverReport'>) {
  const stages = useStages();
  const [vin, setVin] = useState<string>();
  const [isChoosing, setIsChoosing] = useState(false);
  const vehicles = useReportVehicles();
  // Until a vin is known there is no request to hand over, so nothing can be asked for without a
  // vehicle.
  const summary = useSummary(stages.stage, vin ? () => reqSummaryDriver({ vin }) : undefined);
  const pages = useMemo(() => buildReportPages(summary), [summary]);
  const { busy, run } = useAction();

  const begin = (vin?: string) => {
    setVin(vin);
    setIsChoosing(false);
    stages.begin();
  };
  const start = () =>
    run(
      async (isHere) => {
        const found = await vehicles();
        // The wait can last seconds, and the user may have left by then; a late answer must not
        // open the chooser or begin a report.
        if (!isHere()) return;
        // Two vehicles open the chooser, one begins with its vin. With none, `found[0]?.vin` is
        // undefined and the stages begin without a summary request.
        if (found.length > 1) setIsChoosing(true);
        else begin(found[0]?.vin);
      },
      { asks: true },
    );

  return (
    <Report
      navigation={navigation}
      stages={stages}
      summary={summary}
      pages={pages}
      busy={busy}
      onStart={() => void start()}
    >
      <VehiclesModal
        open={isChoosing}
        onVehicleAdd={() => {
          setIsChoosing(false);
          navigation.navigate('VehicleAdd');
        }}
        onClose={() => setIsChoosing(false)}
        onSubmit={(vehicle) => begin(vehicle.vin)}
      />
    </Report>
  );
}
